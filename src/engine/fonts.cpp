/*
 * Turns single characters into pictures and widths with SDL_ttf. faceOf() picks the main font, or
 * the first other one that has the character. advanceOf() measures at one large size and answers
 * in ems, so widths don't depend on the size drawn; drawnGlyph() renders at the wanted size, hands
 * the picture to the Textures and keeps the result. Faces are shared and stay in the size last
 * used, so whoever measures or renders must set it first. letGlyphsGo() and moveGlyphs() keep the
 * kept glyphs in step with the textures.
 */
#include "engine/log.h"
#include "engine/services.h"
#include "engine/text.h"

#include <SDL.h>
#include <SDL_ttf.h>

#include <algorithm>
#include <array>
#include <cstdint>
#include <unordered_map>

namespace engine {
namespace {

struct Place {
    const char* file;
    int index;         // the face for simplified Chinese in a collection
};

constexpr Place regularFonts[] = {
    {"/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc", 2},
    {"/usr/share/fonts/noto-cjk/NotoSansCJK-Regular.ttc", 2},
    {"/usr/share/fonts/google-noto-cjk/NotoSansCJK-Regular.ttc", 2},
    {"/usr/share/fonts/truetype/wqy/wqy-microhei.ttc", 0},
    {"/usr/share/fonts/truetype/droid/DroidSansFallbackFull.ttf", 0},
    {"/System/Library/Fonts/PingFang.ttc", 0},
    {"C:/Windows/Fonts/msyh.ttc", 0},
    {"/system/fonts/NotoSansCJK-Regular.ttc", 2},
    {"/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf", 0},
    {"/usr/share/fonts/truetype/liberation/LiberationSans-Regular.ttf", 0},
};
constexpr Place boldFonts[] = {
    {"/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc", 2},
    {"/usr/share/fonts/noto-cjk/NotoSansCJK-Bold.ttc", 2},
    {"/usr/share/fonts/google-noto-cjk/NotoSansCJK-Bold.ttc", 2},
    {"C:/Windows/Fonts/msyhbd.ttc", 0},
};

// For what the main font lacks: emoji, Thai, Arabic and more. Every one that is there is asked in turn.
constexpr Place otherFonts[] = {
    {"/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf", 0},
    {"/usr/share/fonts/truetype/tlwg/Loma.ttf", 0},
    {"/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf", 0},
    {"/System/Library/Fonts/Apple Color Emoji.ttc", 0},
    {"/System/Library/Fonts/Supplemental/Thonburi.ttc", 0},
    {"/System/Library/Fonts/GeezaPro.ttc", 0},
    {"C:/Windows/Fonts/seguiemj.ttf", 0},
    {"C:/Windows/Fonts/tahoma.ttf", 0},
    {"/system/fonts/NotoColorEmoji.ttf", 0},
    {"/system/fonts/NotoSansThai-Regular.ttf", 0},
    {"/system/fonts/NotoNaskhArabic-Regular.ttf", 0},
};

// At this size an error of one pixel in a width is only a thousandth of an em.
constexpr int measuringSize = 1000;

// One font file, in the size last used.
struct Face {
    TTF_Font* font = nullptr;
    int size = 0, outline = 0;
    bool pictures = false;                      // colour emoji: they come in one size and keep their colours

    void use(int pixels, int outlinePixels)
    {
        // Setting a size or an outline makes SDL_ttf throw away the glyphs it has cached, so equal
        // values are left alone.
        if (size != pixels) TTF_SetFontSize(font, pixels);
        if (outline != outlinePixels) TTF_SetFontOutline(font, outlinePixels);
        size = pixels;
        outline = outlinePixels;
    }
};

template <std::size_t count>
TTF_Font* openFirst(const char* shipped, const Place (&places)[count])
{
    // SDL_ttf is started by whichever font is opened first.
    if (TTF_WasInit() == 0 && TTF_Init() != 0) return nullptr;
    const std::string own = findFile(shipped);
    // The game's own font goes before those of the system, which are tried in the order of the
    // list.
    if (TTF_Font* font = own.empty() ? nullptr : TTF_OpenFont(own.c_str(), measuringSize)) return font;
    for (const Place& place : places) {
        if (TTF_Font* font = TTF_OpenFontIndex(place.file, measuringSize, place.index)) return font;
    }
    return nullptr;
}

Face makeFace(bool bold)
{
    Face face;
    if (bold) face.font = openFirst("fonts/bold.ttf", boldFonts);
    if (!face.font) {
        face.font = openFirst("fonts/regular.ttf", regularFonts);
        // Without a bold file the regular font is thickened by SDL_ttf, so bold text still stands
        // out.
        if (face.font && bold) TTF_SetFontStyle(face.font, TTF_STYLE_BOLD);
    }
    if (!face.font) {
        logLine("no font found: texts stay invisible (the package fonts-noto-cjk has one)");
        return face;
    }
    face.size = measuringSize;
    TTF_SetFontHinting(face.font, TTF_HINTING_LIGHT);
    // Characters are measured and drawn one by one, so there are no pairs to kern.
    TTF_SetFontKerning(face.font, 0);
    return face;
}

Face& mainFace(bool bold)
{
    static Face regular = makeFace(false);
    if (!bold) return regular;
    // Opened only when bold text is first asked for; both faces then stay for the whole run.
    static Face heavy = makeFace(true);
    return heavy;
}

using OtherFaces = std::array<Face, std::size(otherFonts)>;

OtherFaces openOthers()
{
    OtherFaces faces;
    for (std::size_t i = 0; i < faces.size(); ++i) {
        faces[i] = {TTF_OpenFontIndex(otherFonts[i].file, measuringSize, otherFonts[i].index), measuringSize};
        // A font with colour pictures of one fixed size ignores the 1000 asked for; a height below
        // 500 gives it away.
        faces[i].pictures = faces[i].font && TTF_FontHeight(faces[i].font) < measuringSize / 2;
    }
    return faces;
}

Face& faceOf(char32_t character, bool bold)
{
    Face& usual = mainFace(bold);
    if (!usual.font || TTF_GlyphIsProvided32(usual.font, character)) return usual;
    // Opened only when the main font first lacks a character, so most plain texts never load these
    // files.
    static OtherFaces others = openOthers();
    for (Face& face : others) {
        if (face.font && TTF_GlyphIsProvided32(face.font, character)) return face;
    }
    // No font has the character, so the main one draws its sign for missing glyphs.
    return usual;
}

struct Bitmap {
    SDL_Surface* surface = nullptr;
    SDL_Rect ink{0, 0, 0, 0};       // the part that isn't clear
};

// The surface belongs to the caller, who must free it; it is null if the character can't be
// rendered.
Bitmap render(Face& face, char32_t character, int pixelSize, int outline)
{
    face.use(pixelSize, outline);
    Bitmap bitmap;
    SDL_Surface* raw = TTF_RenderGlyph32_Blended(face.font, character, SDL_Color{255, 255, 255, 255});
    if (!raw) return bitmap;
    bitmap.surface = SDL_ConvertSurfaceFormat(raw, SDL_PIXELFORMAT_RGBA32, 0);
    SDL_FreeSurface(raw);
    if (!bitmap.surface) return bitmap;
    // The limits start inside out. A glyph without ink, such as a space, leaves right at -1 and
    // the ink 0 wide; ink in columns 3 to 7 makes it 5 wide.
    int left = bitmap.surface->w, top = bitmap.surface->h, right = -1, bottom = -1;
    for (int y = 0; y < bitmap.surface->h; ++y) {
        const Uint8* row = static_cast<const Uint8*>(bitmap.surface->pixels) + y * bitmap.surface->pitch;
        for (int x = 0; x < bitmap.surface->w; ++x) {
            if (row[x * 4 + 3] == 0) continue;
            left = std::min(left, x);
            right = std::max(right, x);
            top = std::min(top, y);
            bottom = std::max(bottom, y);
        }
    }
    if (right >= 0) bitmap.ink = {left, top, right - left + 1, bottom - top + 1};
    return bitmap;
}

TextBlock::Drawn drawGlyph(Textures& textures, Face& face, char32_t character, int pixelSize, int outline)
{
    TextBlock::Drawn result;
    Bitmap plain = render(face, character, pixelSize, 0);
    int minX = 0, maxX = 0, minY = 0, maxY = 0, advance = 0;
    // Read while the face still has no outline: the second render() below switches it on, and
    // these numbers belong to the plain glyph.
    TTF_GlyphMetrics32(face.font, character, &minX, &maxX, &minY, &maxY, &advance);
    SDL_Rect ink = plain.ink;
    // If a glyph reaches left of its origin, SDL_ttf moves its picture to the right to fit it in.
    // A negative minX takes that back: ink at 0 with a minX of -3 starts at -3.
    result.left = static_cast<float>(ink.x + std::min(0, minX));
    // The height of the ink's upper edge above the baseline: an ascent of 40 with ink from row 10
    // gives 30.
    result.top = static_cast<float>(TTF_FontAscent(face.font) - ink.y);
    if (outline > 0) {              // grows evenly around the glyph's middle
        Bitmap rim = render(face, character, pixelSize, outline);
        // Ink 20 wide whose rim is 26 wide starts 3 further left; the top rises in the same way.
        result.left += static_cast<float>(ink.w - rim.ink.w) / 2;
        result.top -= static_cast<float>(ink.h - rim.ink.h) / 2;
        // After the swap the code below cuts out the rim, and the plain surface is freed here, so
        // each is freed once.
        std::swap(plain, rim);
        ink = plain.ink;
        SDL_FreeSurface(rim.surface);
    }
    if (plain.surface && ink.w > 0) {
        SDL_Surface* cut = SDL_CreateRGBSurfaceWithFormat(0, ink.w, ink.h, 32, SDL_PIXELFORMAT_RGBA32);
        // Copies the pixels as they are. Blending them onto the clear surface would darken the
        // soft edges.
        SDL_SetSurfaceBlendMode(plain.surface, SDL_BLENDMODE_NONE);
        SDL_BlitSurface(plain.surface, &ink, cut, nullptr);
        result.region = textures.add(cut);
        SDL_FreeSurface(cut);
    }
    SDL_FreeSurface(plain.surface);
    return result;
}

constexpr double emojiWidth = 1.1, emojiAdvance = 1.2, emojiTop = 0.95;   // in ems

TextBlock::Drawn drawEmoji(Textures& textures, Face& face, char32_t character, int pixelSize)
{
    TextBlock::Drawn result;
    // The font has its pictures in one size only, so the emoji is rendered large and then shrunk.
    const Bitmap bitmap = render(face, character, measuringSize, 0);
    if (!bitmap.surface) return result;
    // At 20 pixels an emoji is 22 wide within an advance of 24, which leaves 1 pixel on either
    // side.
    const int width = std::max(1, static_cast<int>(emojiWidth * pixelSize));
    SDL_Surface* small = shrink(bitmap.surface, width, std::max(1, width * bitmap.surface->h / bitmap.surface->w));
    result = {textures.add(small), static_cast<float>((emojiAdvance - emojiWidth) / 2 * pixelSize),
              static_cast<float>(emojiTop * pixelSize), true};
    SDL_FreeSurface(small);
    SDL_FreeSurface(bitmap.surface);
    return result;
}

TextBlock::Drawn makeGlyph(Textures& textures, Face& face, char32_t character, int pixelSize, int outline)
{
    // Emoji have no rim: asked for one, they give an empty result, which is kept like any other.
    if (!face.font || (face.pictures && outline > 0)) return {};
    return face.pictures ? drawEmoji(textures, face, character, pixelSize) : drawGlyph(textures, face, character, pixelSize, outline);
}

std::unordered_map<std::uint64_t, TextBlock::Drawn> glyphs;
int glyphsWindow = 0;

}  // namespace

double advanceOf(char32_t character, bool bold)
{
    static std::unordered_map<char32_t, float> advances[2];
    const auto [known, isNew] = advances[bold].try_emplace(character, 0.5f);
    if (!isNew) return known->second;
    Face& face = faceOf(character, bold);
    // Without any font the half em entered above stays as the answer.
    if (!face.font) return known->second;
    if (face.pictures) return known->second = emojiAdvance;
    face.use(measuringSize, 0);
    int advance = measuringSize / 2;
    TTF_GlyphMetrics32(face.font, character, nullptr, nullptr, nullptr, nullptr, &advance);
    return known->second = static_cast<float>(advance) / measuringSize;
}

const TextBlock::Drawn& drawnGlyph(Textures& textures, char32_t character, bool bold, int pixelSize, int outline)
{
    // Regions belong to the textures of one window, so with another window none of the kept ones
    // holds.
    if (glyphsWindow != textures.window()) glyphs.clear();
    glyphsWindow = textures.window();
    // The character starts at bit 32, the size at bit 8, the outline at bit 1, and bold is bit 0:
    // size 24 with outline 2 in bold gives 6149 in the lower half. An outline must stay below 128,
    // or it would run into the size and two glyphs would share an entry.
    const std::uint64_t key = std::uint64_t(character) << 32 | std::uint64_t(pixelSize) << 8
                              | std::uint64_t(outline) << 1 | std::uint64_t(bold);
    const auto [place, isNew] = glyphs.try_emplace(key);
    TextBlock::Drawn& glyph = place->second;
    if (isNew) glyph = makeGlyph(textures, faceOf(character, bold), character, pixelSize, outline);
    // Noted at each request, not just the first, because letGlyphsGo() judges by it. The reference
    // returned survives further glyphs, but not the removal of its own.
    glyph.asked = textures.frame();
    return glyph;
}

void letGlyphsGo(Textures& textures)
{
    constexpr int keptFrames = 1000;
    // Glyphs of another window are left alone here; drawnGlyph() drops them.
    if (glyphsWindow != textures.window()) return;
    std::erase_if(glyphs, [&textures](const auto& entry) {
        const TextBlock::Drawn& glyph = entry.second;
        // Glyphs without a region take up no texture and stay. One last asked for in frame 500
        // goes from frame 1500 on, and its region must be given back before the entry disappears.
        if (!glyph.region || glyph.asked + keptFrames > textures.frame()) return false;
        textures.remove(glyph.region);
        return true;
    });
}

void moveGlyphs(Textures& textures)
{
    if (glyphsWindow != textures.window()) return;
    for (auto& [key, glyph] : glyphs) textures.move(glyph.region);
}

}  // namespace engine
