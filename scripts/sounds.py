#!/usr/bin/env python3
"""Makes the sounds and the music below res/sound/. Words pick some of them: scripts/sounds.py button building/1011

An effect is a list of (second, note, loudness); music is a score. Another one is a line or a score more. The game asks
for "sound/button.wav" or "sound/login.mp3" and finds the .ogg file of that name. The package vorbis-tools writes them.
"""
import array
import concurrent.futures
import pathlib
import subprocess
import sys

from instruments import RATE, Track, bell, drum, flute, harp, horn, knock, metal, noise, pitch, shaped, strings

FOLDER = pathlib.Path(__file__).resolve().parent.parent / "res/sound"


def run(instrument, names, step, loudness=0.6, start=0.0):
    """Notes one after the other."""
    return [(start + i * step, instrument(pitch(name)), loudness) for i, name in enumerate(names.split())]


def hits(instrument, places):
    return [(second, instrument(frequency), loudness) for second, frequency, loudness in places]


def rustle(seconds, low, high, start=0.0, loudness=0.5):
    return [(start, shaped(noise(seconds, low, high), seconds * 0.3, seconds * 0.6), loudness)]


# By name: the loudest place, and what is played. Those of building/ are the kinds of Building.tab.
EFFECTS = {
    "button": (0.32, lambda: hits(knock, [(0, 520, 0.7)]) + run(harp, "E5", 1, 0.25)),
    "buy": (0.4, lambda: hits(metal, [(0, 2100, 0.3), (0.07, 2640, 0.35), (0.15, 3150, 0.25)]) + run(bell, "G5 C6", 0.09, 0.4)),
    "sign": (0.45, lambda: run(bell, "C5 E5 G5 C6", 0.09, 0.5) + run(harp, "C4 G4", 0.09)),
    "levelUp": (0.5, lambda: [(0, horn(pitch("C4"), 0.3), 0.4), (0.22, horn(pitch("E4"), 0.3), 0.4), (0.44, horn(pitch("G4"), 0.9), 0.5)]
                + run(bell, "C5 E5 G5 C6", 0.11, 0.4, 0.44)),
    "hint": (0.25, lambda: run(bell, "A5 E6", 0.1, 0.4)),
    "build": (0.5, lambda: hits(knock, [(0, 190, 0.9), (0.17, 230, 0.7), (0.34, 190, 0.9)])
              + run(harp, "G4 B4 D5 G5", 0.08, 0.5, 0.5) + run(bell, "D6", 1, 0.2, 0.82)),
    "openMap": (0.4, lambda: rustle(0.5, 500, 3000) + run(harp, "D4 A4 D5 F#5", 0.06, 0.5, 0.08)),
    "closeMap": (0.4, lambda: rustle(0.4, 400, 2200) + run(harp, "F#5 D5 A4 D4", 0.06, 0.5, 0.05)),
    "bigMap": (0.35, lambda: hits(knock, [(0, 300, 0.6)]) + run(harp, "A4 E5", 0.07, 0.5)),
    "march": (0.5, lambda: hits(drum, [(0, 82, 0.8), (0.3, 82, 0.5), (0.45, 82, 0.6), (0.6, 82, 0.9)])
              + [(0.05, horn(pitch("D4"), 0.25), 0.4), (0.35, horn(pitch("A4"), 0.6), 0.45)]),

    "building/1001": (0.45, lambda: [(0, horn(pitch("C4"), 0.9), 0.4), (0.12, horn(pitch("G4"), 0.8), 0.4),
                                     (0.24, horn(pitch("E5"), 0.7), 0.3)] + hits(drum, [(0, 65, 0.5)])),     # castle
    "building/1002": (0.35, lambda: rustle(0.5, 900, 4000, 0, 0.35) + run(harp, "G5 E5 G5 C6", 0.1, 0.5)),    # farm
    "building/1003": (0.45, lambda: hits(knock, [(0, 310, 0.9), (0.28, 290, 0.8)]) + rustle(0.5, 500, 2500, 0.35, 0.3)),
    "building/1004": (0.4, lambda: hits(metal, [(0, 1250, 0.5), (0.3, 1180, 0.4)]) + hits(knock, [(0, 140, 0.6), (0.3, 150, 0.5)])),
    "building/1005": (0.45, lambda: hits(knock, [(0, 120, 0.9), (0.14, 410, 0.35), (0.21, 360, 0.25), (0.33, 105, 0.8)])),
    "building/1006": (0.45, lambda: hits(knock, [(0, 95, 0.9), (0.2, 125, 0.7)]) + run(harp, "C3 G3", 0.16, 0.4, 0.1)),
    "building/1007": (0.35, lambda: run(bell, "E5 G5 B5 D6 E6", 0.07, 0.35)),                                # academy
    "building/1009": (0.45, lambda: hits(drum, [(0, 110, 0.6), (0.14, 110, 0.4), (0.22, 110, 0.5), (0.34, 95, 0.9)])
                      + [(0.34, horn(pitch("D4"), 0.45), 0.3)]),                                             # barracks
    "building/1010": (0.35, lambda: [(0, flute(pitch("D5"), 0.25), 0.5), (0.25, flute(pitch("G5"), 0.6), 0.5)]),    # embassy
    "building/1011": (0.35, lambda: hits(metal, [(0, 880, 0.6), (0.22, 880, 0.3), (0.36, 890, 0.5)])),       # smithy
    "building/1012": (0.4, lambda: run(bell, "A3 E4", 0.25, 0.6) + [(0, strings(pitch("A4"), 0.9), 0.35)]),   # altar
    "building/1013": (0.5, lambda: hits(drum, [(0, 62, 1), (0.32, 62, 0.6), (0.48, 62, 1)])),                # hall of war
    "building/1014": (0.35, lambda: run(bell, "F5 A5 C6", 0.14, 0.35) + [(0, strings(pitch("F4"), 0.7), 0.3)]),     # hospital
    "building/1015": (0.35, lambda: hits(metal, [(0, 2350, 0.4), (0.06, 2900, 0.3), (0.11, 2500, 0.3), (0.2, 3300, 0.3)])
                      + run(harp, "C5 E5", 0.08, 0.4, 0.12)),                                                # market
    "building/1016": (0.4, lambda: hits(metal, [(0, 330, 0.5), (0.11, 390, 0.3), (0.2, 350, 0.4)])
                      + run(harp, "D3", 1, 0.6, 0.2)),                                                       # prison
    "building/1017": (0.35, lambda: run(harp, "D5 F#5 A5 F#5 B5", 0.1, 0.5)),                                # villa
    "building/1018": (0.5, lambda: hits(knock, [(0, 75, 1), (0.24, 85, 0.8)]) + hits(drum, [(0, 55, 0.6)])),  # wall
    "building/1019": (0.4, lambda: [(0, horn(pitch("A3"), 0.3), 0.5), (0.3, horn(pitch("E4"), 0.8), 0.5)]),   # watchtower
    "building/1020": (0.45, lambda: [(0, horn(pitch("G4"), 0.15), 0.4), (0.16, horn(pitch("G4"), 0.12), 0.4),
                                     (0.3, horn(pitch("D5"), 0.7), 0.45)] + run(harp, "G3 D4 B4", 0.1, 0.5, 0.3)),  # heroes
}

# Four beats a bar. `harp` climbs the chord: 0 root, 1 fifth, 2 octave, 3 third above, 4 fifth above, - silence.
MUSIC = {
    "login": {
        "beat": 60 / 66, "chords": "Dm Am Bb F Gm Dm Bb C Dm Bb Gm A", "harp": "0 1 2 3 4 3 2 1", "voice": horn,
        "melody": "A4 2 F4 1 G4 1 E4 3 - 1 D4 1 F4 1 Bb4 1 A4 1 C5 3 - 1 Bb4 1.5 A4 .5 G4 1 Bb4 1 A4 2 F4 2 "
                  "G4 1 F4 1 D4 1 F4 1 E4 3 - 1 A4 1 D5 2 C5 1 Bb4 2 F4 1 Bb4 1 G4 1.5 A4 .5 Bb4 1 G4 1 A4 2 E4 1 - 1",
    },
    "background": {
        "beat": 60 / 76, "chords": "G D Em C G D C D Em Bm C G Am Em C D", "harp": "0 2 3 2 4 2 3 2", "voice": flute,
        "melody": "B4 1 D5 1 E5 .5 D5 1.5 A4 1 B4 1 A4 2 G4 1 A4 1 B4 1 D5 1 E5 3 - 1 D5 1 B4 1 G4 1 A4 1 "
                  "A4 2.5 F#4 .5 A4 1 G4 1 E4 1 G4 1 A4 1 A4 3 - 1 B4 1.5 E5 .5 D5 1 B4 1 D5 2 B4 2 "
                  "C5 1 B4 1 A4 1 G4 1 B4 3 - 1 A4 1 C5 1 E5 1 D5 1 B4 2 G4 2 E4 1 G4 1 A4 1 B4 1 A4 3 - 1",
    },
    "background2": {
        "beat": 60 / 80, "chords": "Am Am F G Am C G Em F C G Am F G Em Em", "harp": "0 - 2 1 3 - 2 1", "voice": flute,
        "drum": "1 - - .4 .7 - .3 -",
        "melody": "A4 2 C5 1 B4 1 A4 3 - 1 C5 1 A4 1 F4 1 A4 1 B4 3 - 1 E5 2 D5 1 C5 1 E5 1 D5 1 C5 1 G4 1 B4 2 D5 2 "
                  "B4 3 - 1 A4 1 C5 1 F5 1 E5 1 E5 2 C5 2 D5 1 B4 1 G4 1 B4 1 A4 3 - 1 C5 1.5 A4 .5 C5 2 "
                  "B4 1.5 G4 .5 B4 2 E4 1 G4 1 B4 1 D5 1 B4 3 - 1",
    },
    "battle_ing": {
        "beat": 60 / 108, "chords": "Dm Dm Bb C Dm F C A Dm Bb Gm A", "harp": "0 0 2 0 1 0 2 1", "voice": horn,
        "drum": "1 - .5 .5 .9 - .6 .4",
        "melody": "- 4 - 4 D4 1.5 F4 .5 Bb4 2 G4 1 A4 .5 G4 .5 E4 2 D4 1 F4 1 A4 2 C5 1.5 A4 .5 F4 2 G4 1 E4 1 C4 2 "
                  "E4 3 - 1 D5 1.5 C5 .5 A4 2 Bb4 1.5 A4 .5 F4 2 G4 1 Bb4 1 D5 2 C#5 1 A4 1 E4 1 - 1",
    },
    "battle_win": {
        "beat": 60 / 112, "chords": "D G D", "harp": "0 1 2 3 4 3 4 3", "voice": horn, "drum": "1 - .4 - .8 - .4 .6", "once": True,
        "melody": "D4 .5 D4 .5 A4 1 F#4 .5 A4 1.5 B4 1 D5 1 B4 1 G4 1 D5 4",
    },
    "battle_fail": {
        "beat": 60 / 72, "chords": "Dm Gm Dm", "harp": "4 3 2 1 2 1 0 -", "voice": horn, "once": True,
        "melody": "A4 1.5 G4 .5 F4 2 D4 1 Bb3 1 G3 2 D4 3 - 1",
    },
}


def chord(name):
    """The semitones of the third above the root, and the root's name."""
    return (3, name[:-1]) if name.endswith("m") else (4, name)


def play(score):
    beat, chords = score["beat"], score["chords"].split()
    once = score.get("once", False)
    track = Track(4 * beat * len(chords) + (1.5 if once else 0), loop=not once)
    for bar, name in enumerate(chords):
        third, root = chord(name)
        start = 4 * beat * bar
        ladder = (0, 7, 12, 12 + third, 19)
        for i, rung in enumerate(score["harp"].split()):
            if rung != "-":
                track.add(start + i * beat / 2, harp(pitch(root + "3", ladder[int(rung)])), 0.34 if i % 4 else 0.42, -0.35)
        for above, side in ((0, -0.5), (third, 0.5), (7, 0.1)):
            track.add(start, strings(pitch(root + "3", above), 4 * beat), 0.2, side)
        track.add(start, strings(pitch(root + "2"), 4 * beat), 0.26)
        for i, loudness in enumerate(score.get("drum", "").split()):
            if loudness != "-":
                track.add(start + i * beat / 2, drum(68 if i % 4 == 0 else 92), 0.32 * float(loudness), 0.1)
    words, time = score["melody"].split(), 0.0
    for name, beats in zip(words[::2], map(float, words[1::2])):
        if name != "-":
            track.add(time * beat, score["voice"](pitch(name), beats * beat), 0.3, 0.25)
        time += beats
    assert time == 4 * len(chords), "the melody and the chords differ in length"
    return track.finish(echo=0.3, peak=0.6)


def effect(peak, notes):
    track = Track(max(second + len(note) / RATE for second, note, _ in notes) + 0.3)
    for second, note, loudness in notes:
        track.add(second, note, loudness)
    return track.finish(echo=0.12, peak=peak)


def encode(channels, file, *remarks):
    samples = array.array("h", (round(32767 * value) for pair in zip(*channels) for value in pair))
    tags = [word for remark in remarks for word in ("-c", remark)]
    subprocess.run(["oggenc", "-Q", "-r", "-R", str(RATE), "-C", str(len(channels)), "-q", "0", "-s", "1", *tags,
                    "-o", file, "-"], input=samples.tobytes(), check=True)


def smoothest(file, count):
    """Where a step of so many samples is heard least, in the first second of coded stereo."""
    coded = array.array("h", subprocess.run(["oggdec", "-Q", "-R", "-o", "-", file], stdout=subprocess.PIPE, check=True).stdout)
    steps = [abs(coded[i + 2 * count] - coded[i]) for i in range(2 * RATE)]
    return min(range(RATE // 4, RATE * 3 // 4), key=lambda i: sum(steps[2 * i - 2:2 * i + 4]))


def make(name):
    file = FOLDER / (name + ".ogg")
    file.parent.mkdir(parents=True, exist_ok=True)
    if name in MUSIC:
        track = play(MUSIC[name])
        channels = track.channels
    else:
        track = effect(EFFECTS[name][0], EFFECTS[name][1]())
        channels = track.channels[:1]
    if track.loop:      # coding blurs a file's ends, so it holds a second more and the game goes round inside it
        channels = [channel + channel[:RATE] for channel in channels]
        encode(channels, file)
        encode(channels, file, f"LOOPSTART={smoothest(file, track.count)}", f"LOOPLENGTH={track.count}")
    else:
        encode(channels, file)
    return f"{name}: {track.count / RATE:.1f} s, {file.stat().st_size / 1000:.0f} KB"


def main():
    names = sys.argv[1:] or [*MUSIC, *EFFECTS]
    with concurrent.futures.ProcessPoolExecutor() as workers:
        for line in workers.map(make, names):
            print(line)


if __name__ == "__main__":
    main()
