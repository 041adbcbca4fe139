/*
 * Plays music and effects through SDL_mixer. Both look up their file first and then ask ready(),
 * which opens the device on first need, so a game that finds no sounds leaves the audio hardware
 * alone. Loaded effects stay in a map until the Audio goes, while music is loaded anew for each
 * start. Volumes are shares from 0 to 1, kept even without a device.
 */
#include "engine/services.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>
#include <filesystem>

namespace engine {
namespace {

struct FreeMusic {
    void operator()(Mix_Music* music) const { Mix_FreeMusic(music); }
};
struct FreeChunk {
    void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
};

int mixerVolume(double share)
{
    return static_cast<int>(std::lround(share * MIX_MAX_VOLUME));
}

// std::clamp would let a NaN through, as every comparison with it is false, so NaN counts as
// silence.
double asShare(double value)
{
    return std::isnan(value) ? 0 : std::clamp(value, 0.0, 1.0);
}

}  // namespace

// The name as given wins; only if it isn't found is the same name tried with .ogg, so "click.wav"
// may lie there as "click.ogg".
std::string findSound(const std::string& file)
{
    const std::string path = findFile(file);
    return path.empty() ? findFile(std::filesystem::path(file).replace_extension(".ogg").string()) : path;
}

struct Audio::Parts {
    enum class Device { untried, open, absent } device = Device::untried;
    std::string musicFile;
    std::unique_ptr<Mix_Music, FreeMusic> music;
    std::map<std::string, std::unique_ptr<Mix_Chunk, FreeChunk>> effects;   // by full path; null: unreadable
    double musicVolume = 1;
    double effectVolume = 1;

    // The device is opened with the first sound.
    bool ready()
    {
        if (device == Device::untried) {
            const bool ok = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
                            Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 2048) == 0;
            // A failure is remembered too, so a machine without sound isn't asked again at each
            // effect.
            device = ok ? Device::open : Device::absent;
        }
        return device == Device::open;
    }
};

Audio::Audio() : parts(std::make_unique<Parts>()) {}

Audio::~Audio()
{
    if (parts->device != Parts::Device::open) return;
    // The order matters: channels stop before their chunks are freed, and chunks and music go
    // while the mixer is still open.
    Mix_HaltChannel(-1);
    parts->effects.clear();
    parts->music.reset();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Audio::playMusic(const std::string& file, bool loop)
{
    if (file == parts->musicFile) return;
    stopMusic();
    const std::string path = findSound(file);
    if (path.empty() || !parts->ready()) return;
    parts->music.reset(Mix_LoadMUS(path.c_str()));
    if (!parts->music) return;
    Mix_VolumeMusic(mixerVolume(parts->musicVolume));
    Mix_PlayMusic(parts->music.get(), loop ? -1 : 0);
    // Only a looping piece is remembered, so asking for it again lets it run on, while a piece
    // played once can be started over.
    if (loop) parts->musicFile = file;
}

void Audio::stopMusic()
{
    parts->musicFile.clear();
    parts->music.reset();  // halts it
}

void Audio::playEffect(const std::string& file)
{
    const std::string path = findSound(file);
    if (path.empty() || !parts->ready()) return;
    // A new path starts with a null entry. If loading fails it stays null, and the file isn't read
    // again.
    const auto [entry, isNew] = parts->effects.try_emplace(path);
    if (isNew) entry->second.reset(Mix_LoadWAV(path.c_str()));
    Mix_Chunk* chunk = entry->second.get();
    if (!chunk) return;
    // The volume belongs to the chunk, so a change made by setEffectVolume() reaches it here, at
    // its next start.
    Mix_VolumeChunk(chunk, mixerVolume(parts->effectVolume));
    Mix_PlayChannel(-1, chunk, 0);
}

void Audio::setMusicVolume(double share)
{
    parts->musicVolume = asShare(share);
    if (parts->device == Parts::Device::open) Mix_VolumeMusic(mixerVolume(parts->musicVolume));
}

void Audio::setEffectVolume(double share)
{
    parts->effectVolume = asShare(share);
}

double Audio::musicVolume() const
{
    return parts->musicVolume;
}

double Audio::effectVolume() const
{
    return parts->effectVolume;
}

}  // namespace engine
