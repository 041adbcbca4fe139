#!/usr/bin/env python3
"""Draws the world's bosses: how they stand on the map, a sheet each below res/ui/animation/boss/, and their portraits in
res/ui/bossHead/, which are the same figures seen closely.

All shapes are given from the point between the feet, x to the right and y down. `beat` swings from -1 to 1 while the frames
play, and back with the same ones. Nothing may stand further out than 135 to the sides and 220 above the ground.
"""
import json
import math

from advisers import INK, RAMPS, RES, dot, fill, line, mirrored, moved, path, picture, rimmed_line

FRAMES, COLUMNS, WIDTH, HEIGHT, SCALE, FEET = 9, 3, 260, 230, 0.93, (130, 208)

RAMPS.update({
    "frost": ("#f4fdff", "#9fdcf7", "#4a9fd2"), "fur": ("#b9cbdc", "#7388a0", "#3f5068"), "mane": ("#ffffff", "#dbe8f2", "#9db4c8"),
    "hide": ("#bfe089", "#6da04c", "#33622f"), "bone": ("#fffbe8", "#eadbb0", "#a98f58"),
    "shell": ("#8f6fb4", "#573a7c", "#2c1a48"), "brand": ("#ffd98a", "#f08a3a", "#b03a1c"),
    "scales": ("#ff8a5a", "#d63c24", "#8a1710"), "wing": ("#c8402c", "#8e1f1a", "#4f0d12"), "belly": ("#fff0b8", "#f0bc5c", "#b5742a"),
})


# --- shapes

def whole(*half):
    """A path from its right half, told from the top down: corners, or a bend's control point and its end."""
    there = f"M{half[0][0]:.1f} {half[0][1]:.1f}" + "".join(
        f"{'Q' if len(p) == 4 else 'L'}{' '.join(f'{v:.1f}' for v in p)}" for p in half[1:])
    back = f"L{-half[-1][-2]:.1f} {half[-1][-1]:.1f}"
    for before, p in zip(half[-2::-1], half[:0:-1]):
        bend = f"Q{-p[0]:.1f} {p[1]:.1f} " if len(p) == 4 else "L"
        back += f"{bend}{-before[-2]:.1f} {before[-1]:.1f}"
    return there + back + "Z"


def flat(d, colour, opacity=1.0):
    return path(d, f'fill="{colour}" opacity="{opacity:.2f}"', 0).replace('stroke-width="0"', 'stroke="none"')


def shine(d, width=3, opacity=0.5):
    return line(d, "#fff", width, f' opacity="{opacity}"')


def glowing(d, colour, width, strength=1.0):
    return "".join(line(d, colour, width + wider, f' opacity="{strength * 0.16:.2f}"') for wider in (12, 8, 4)) + line(
        d, colour, width) + line(d, "#fff6c8", width * 0.45)


def limb(d, ramp, width):
    """A thick bent arm or leg, light on its upper left."""
    light, middle, dark = RAMPS[ramp]
    return line(d, INK, width + 6) + line(d, dark, width) + moved(line(d, middle, width * 0.74), -width * 0.09, -width * 0.07) + moved(
        line(d, light, width * 0.2, ' opacity=".55"'), -width * 0.24, -width * 0.16)


def boulder(peak, *corners):
    """Facets around its highest point, each as light as it is turned to the sun."""
    d = "M" + "L".join(f"{x} {y}" for x, y in corners) + "Z"
    facets = path(d, f'fill="{INK}"', 6)
    for (ax, ay), (bx, by) in zip(corners, corners[1:] + corners[:1]):
        length = math.hypot(bx - ax, by - ay)
        light = 0.5 - 0.5 * ((by - ay) * 0.55 - (bx - ax) * 0.83) / length
        tone = "#" + "".join(f"{round(lo + (hi - lo) * light):02x}" for lo, hi in ((74, 222), (68, 214), (88, 212)))
        facets += path(f"M{ax} {ay}L{bx} {by}L{peak[0]} {peak[1]}Z", f'fill="{tone}" stroke="{tone}"', 0.8)
    return facets


def shadow(across):
    return "".join(f'<ellipse cx="0" cy="-2" rx="{across * r:.0f}" ry="{across * r * 0.17:.0f}" fill="#140a08" stroke="none" opacity=".16"/>'
                   for r in (1, 0.86, 0.7))


# --- the five

def dragon(beat):
    lift = beat * 2
    def wing(ramp, bones):
        sail = path("M16 -104 Q30 -160 62 -188 Q100 -180 123 -146 Q106 -126 121 -92 Q98 -92 95 -56 Q76 -72 58 -46 Q48 -72 22 -66Z", fill(ramp), 3)
        folds = line("M64 -176 Q92 -140 96 -98 M60 -168 Q74 -120 74 -70", RAMPS[ramp][2], 5, ' opacity=".5"')
        arms = "".join(rimmed_line(d, RAMPS[bones][1], 3) for d in ("M62 -188 Q80 -130 95 -56", "M62 -188 Q100 -140 121 -92", "M62 -188 Q96 -178 123 -146"))
        arms += line("M18 -100 Q34 -152 62 -188", INK, 14) + line("M18 -100 Q34 -152 62 -188", RAMPS[bones][1], 8.5) + line("M16 -104 Q31 -154 59 -185", RAMPS[bones][0], 2.5)
        return sail + folds + arms + path("M56 -184 Q58 -198 68 -202 Q66 -192 70 -184Z", fill("bone"), 2.4)
    flap = 3 + beat * 5
    wings = f'<g transform="translate(0 {-lift:.1f}) rotate({flap:.1f} 20 -90)">{wing("wing", "scales")}</g><g transform="translate(0 {-lift:.1f}) scale(-1 1) rotate({flap:.1f} 20 -90)">{wing("wing", "scales")}</g>'
    swing = beat * 4
    curl = f"M30 -14 Q84 2 104 -20 Q114 -34 {108 + swing:.1f} -46"
    tail = limb(curl, "scales", 15) + moved(path("M0 8 L-15 2 L0 -24 L15 2Z", fill("belly"), 2.8), 108 + swing, -48, 8 + swing)
    haunch = mirrored(path("M22 -8 Q14 -52 44 -58 Q70 -52 66 -20 Q62 -4 46 -3Z", fill("scales"), 3)
                      + path("M24 -10 Q26 -18 44 -17 Q64 -17 64 -6 Q64 1 54 1 H32 Q24 1 24 -10Z", fill("scales"), 2.8)
                      + "".join(path(f"M{x} -5 Q{x + 5} -9 {x + 9} -5 L{x + 5} 5Z", fill("bone"), 2) for x in (28, 40, 52)))
    trunk = path(whole((0, -122 - lift), (26, -122 - lift, 36, -98 - lift), (50, -60, 38, -14), (20, -6, 0, -6)), fill("scales"), 3)
    front = path(whole((0, -122 - lift), (14, -118 - lift, 19, -96 - lift), (30, -56, 20, -12), (10, -7, 0, -7)), fill("belly"), 2.4)
    front += "".join(line(f"M{-w} {y} Q0 {y + 8} {w} {y}", RAMPS["belly"][2], 2.4) for y, w in ((-92, 19), (-76, 22), (-60, 24), (-44, 24), (-28, 22)))
    arms = mirrored(path("M24 -96 Q44 -92 42 -66 Q38 -44 34 -28 L35 -10 H12 Q12 -30 18 -46 Q14 -70 24 -96Z", fill("scales"), 3)
                    + path("M10 -8 Q12 -17 24 -16 Q38 -17 38 -6 Q38 2 30 2 H16 Q9 2 10 -8Z", fill("scales"), 2.8)
                    + "".join(path(f"M{x} -4 Q{x + 4} -8 {x + 8} -4 L{x + 4} 6Z", fill("bone"), 2) for x in (11, 20, 29)))
    neck = "".join(path(f"M{x} {y} L{x + 17} {y - 8} L{x + 4} {y + 14}Z", fill("belly"), 2.4) for x, y in ((20, -146), (24, -128), (25, -110)))
    neck += path("M-24 -100 Q-22 -128 -20 -146 L20 -156 Q30 -126 26 -98Q0 -84 -24 -100Z", fill("scales"), 3)
    neck += path("M-24 -101 Q-22 -128 -20 -142 L-4 -140 Q-2 -118 6 -98 Q-10 -90 -24 -101Z", fill("belly"), 2.2) + line("M-23 -112 Q-12 -108 1 -112 M-21 -126 Q-12 -122 -3 -126", RAMPS["belly"][2], 2.2)
    fire = max(0.0, beat)
    flame = moved(path("M4 1 Q-8 -13 -26 -10 Q-21 -4 -38 -1 Q-26 4 -31 13 Q-12 16 4 5Z", fill("brand"), 2.6)
                  + flat("M0 2 Q-10 -6 -20 -4 Q-17 1 -26 2 Q-16 5 -18 9 Q-8 10 0 4Z", "#fff0a0"), -48, 17, -14, round(fire * 0.95, 2)) if fire > 0.1 else ""
    head = (path("M6 -22 Q28 -26 46 -50 Q52 -20 22 -2Z", fill("bone"), 2.8) + line("M22 -24 L28 -12 M33 -33 L38 -20", RAMPS["bone"][2], 2)
            + path("M10 8 L36 2 L26 14 L38 24 L20 24 L22 36 L2 26Z", fill("belly"), 2.6)
            + path("M16 8 Q4 30 -22 27 Q-42 27 -47 18 L-10 4Z", fill("scales"), 2.8)
            + path("M8 6 Q-2 18 -22 19 Q-38 20 -46 15 L-44 6Z", 'fill="#6a0f14"', 2) + flat("M-2 12 Q-16 8 -34 15 Q-20 20 -8 17Z", "#f0705a")
            + "".join(path(f"M{x} 19 l3.5 -9 l4 8Z", 'fill="#fffbe8"', 1.5) for x in (-43, -31, -20))
            + path("M20 12 Q30 -14 8 -27 Q-8 -34 -20 -20 Q-34 -22 -48 -14 Q-60 -10 -57 2 Q-54 11 -44 9 Q-26 6 -8 9 Q6 18 20 12Z", fill("scales"), 3)
            + "".join(path(f"M{x} {y} l4 10 l5 -10Z", 'fill="#fffbe8"', 1.6) for x, y in ((-50, 8), (-37, 7), (-24, 6)))
            + path("M-53 -10 Q-50 -22 -42 -16Z", fill("belly"), 2) + dot(-50, -5, 2.2, 'fill="#4f0d12"', 1)
            + path("M-18 -6 Q-10 -19 6 -12 Q0 0 -18 -6Z", 'fill="#ffe14a"', 2.4) + path("M-7 -14 Q-3 -8 -7 -3 Q-11 -8 -7 -14Z", 'fill="#1a0808"', 0.6)
            + path("M-26 -12 Q-12 -26 12 -17 L8 -10 Q-8 -18 -22 -9Z", fill("scales"), 2.4) + shine("M-44 -12 Q-36 -17 -28 -16 M-8 -25 Q0 -27 6 -22", 2.6, 0.6)
            + path("M-2 -27 Q10 -40 20 -62 Q32 -40 16 -20Z", fill("bone"), 2.8) + line("M9 -37 L21 -31 M15 -47 L25 -42", RAMPS["bone"][2], 2))
    return (shadow(100) + wings + tail + haunch + moved(trunk + front, 0, 0) + arms + shine("M-34 -84 Q-40 -70 -38 -58 M-58 -46 Q-64 -36 -62 -26", 3.2, 0.45)
            + moved(neck, 0, -lift) + moved(head + flame, -4, -150 - lift * 1.3, beat * 3, 1.08))


def wolf(beat):
    lift = beat * 1.6
    fan = ((-70, 1.05), (70, 1.05), (-50, 1.4), (50, 1.4), (0, 1.5))
    crystal = path("M-9 0 L-8 -42 L1 -62 L9 -40 L8 0Z", fill("frost"), 2.8) + flat("M-7 0 L-6 -41 L1 -58 L-1 0Z", "#ffffff", 0.75) + line("M1 -58 L2 -4", "#4a9fd2", 1.4)
    shards = "".join(moved(crystal, turn * 0.45, -112 + abs(turn) * 0.3, turn, size) for turn, size in fan)
    swing = beat * 5
    tail = moved(path("M0 0 Q34 6 52 -18 Q64 -40 56 -72 Q44 -62 42 -52 Q38 -60 30 -62 Q32 -48 22 -44 Q8 -40 -8 -30Z", fill("fur"), 3)
                 + path("M56 -72 Q44 -62 42 -52 Q38 -60 30 -62 Q32 -52 28 -46 L40 -42 L44 -30 L58 -38 Q62 -54 56 -72Z", fill("mane"), 2.4), 42, -34, swing)
    hind = mirrored(path("M26 -8 Q20 -60 46 -66 Q72 -60 66 -24 L68 -10 Q70 0 60 0 H36 Q26 0 26 -8Z", fill("fur"), 3)
                    + line("M44 -1 V-8 M55 -1 V-8", INK, 2.4))
    hump = path(whole((0, -136 - lift), (46, -138 - lift, 56, -98), (62, -60, 46, -34), (0, -30)), fill("fur"), 3)
    paw = path("M8 -100 H38 Q44 -60 36 -30 L38 -14 Q46 -2 36 0 H10 Q0 -2 6 -14 Q4 -50 8 -100Z", fill("fur"), 3) + path(
        "M5 -12 Q8 -20 22 -20 Q38 -20 40 -10 Q43 0 34 1 H12 Q2 0 5 -12Z", fill("mane"), 2.8) + line("M16 1 V-8 M28 1 V-8", INK, 2.4) + "".join(
        path(f"M{x} -2 l3 9 l4 -9Z", fill("frost"), 1.8) for x in (8, 19, 31))
    ruff = path(whole((0, -110 - lift), (46, -108 - lift), (54, -84 - lift), (42, -82 - lift), (44, -62 - lift), (31, -66 - lift),
                      (28, -44), (16, -54), (11, -32), (0, -42)), fill("mane"), 3)
    ruff += line("M-24 -74 l6 12 M22 -76 l-5 12 M-6 -62 l5 12", RAMPS["mane"][2], 2.6)
    ear = path("M14 -30 L33 -68 Q48 -48 46 -18Z", fill("fur"), 3) + path("M24 -32 L34 -54 Q41 -42 39 -24Z", 'fill="#2c3a50"', 1.6)
    skull = path(whole((0, -38), (24, -40, 38, -24), (50, -8), (62, 0), (50, 5), (57, 18), (42, 16), (42, 30), (28, 26), (0, 34)), fill("fur"), 3)
    cheeks = mirrored(flat("M14 2 Q30 -2 52 3 L47 6 L54 16 L40 13 L39 27 L27 23 L12 26Z", "#eef5fa", 0.92))
    mask = flat("M0 -38 Q9 -30 7 -8 L0 4 L-7 -8 Q-9 -30 0 -38Z", "#33425a", 0.6)
    jaw = path("M-17 20 Q-14 48 0 50 Q14 48 17 20Z", fill("mane"), 2.8) + path("M-14 20 Q-12 41 0 42 Q12 41 14 20Z", 'fill="#5a1018"', 2) + flat("M-7 40 Q-7 30 0 30 Q7 30 7 40 Q0 43 -7 40Z", "#f07a7a")
    jaw += mirrored(path("M5 42 l3 -9 l4 6Z", 'fill="#fffbe8"', 1.5))
    muzzle = path(whole((0, -6), (12, -6, 14, 6), (26, 12, 22, 22), (12, 29, 0, 22)), fill("mane"), 2.8) + mirrored(path("M8 24 L11 38 L16 22Z", 'fill="#fffbe8"', 1.8))
    muzzle += path("M-11 -3 Q0 -9 11 -3 Q10 7 0 11 Q-10 7 -11 -3Z", 'fill="#1c1a24"', 2.4) + shine("M-5 -2 Q-2 -4 2 -4", 2.4, 0.75) + line("M0 11 V21", INK, 2.4)
    muzzle += mirrored(line("M13 2 Q18 -1 18 -5", RAMPS["fur"][2], 2.2))
    eyes = mirrored("".join(f'<ellipse cx="23" cy="-8" rx="{r}" ry="{r * 0.6:.1f}" fill="#7fe8ff" stroke="none" opacity=".2"/>' for r in (17, 13))
                    + path("M10 -2 Q20 -13 37 -14 Q31 -1 10 -2Z", 'fill="#c9f8ff"', 2.6) + dot(24, -8, 3.2, 'fill="#0c4a78"', 1.2)
                    + path("M5 -5 Q18 -22 45 -25 L39 -14 Q22 -14 9 -1Z", fill("fur"), 2.4))
    head = mirrored(ear) + skull + cheeks + mask + jaw + muzzle + eyes + shine("M-30 -27 Q-24 -33 -15 -34", 3, 0.6)
    return (shadow(88) + tail + shards + hind + hump + mirrored(paw) + shine("M-31 -60 Q-33 -46 -30 -34", 3, 0.4) + ruff
            + moved(head, -3, -112 - lift * 1.6, beat * 2, 1.1))


def ogre(beat):
    lift = beat * 2.2
    nail = path("M-4 0 L0 -13 L4 0Z", fill("steel"), 2)
    club = (path("M-7 30 L-15 -62 Q-12 -78 2 -78 Q16 -77 16 -62 L7 30Z", fill("brown"), 3) + line("M-6 -60 L-3 -10 M6 -54 L3 -20", RAMPS["brown"][2], 2.4)
            + path("M-15 -52 L16 -52 L14 -40 L-14 -40Z", fill("steel"), 2.6) + "".join(moved(nail, x, y, turn, 1.15) for x, y, turn in (
                (-14, -66, -70), (-12, -30, -84), (15, -68, 66), (13, -32, 84), (-4, -78, -10), (8, -76, 18)))) + shine("M-9 -64 Q-6 -72 0 -72", 2.6, 0.45)
    legs = mirrored(path("M10 -56 H50 Q54 -34 48 -20 Q62 -12 58 -2 Q56 1 50 1 H12 Q6 1 8 -12Z", fill("hide"), 3)
                    + "".join(path(f"M{x} 0 Q{x} -8 {x + 5} -8 Q{x + 10} -8 {x + 10} 0Z", fill("bone"), 2) for x in (22, 34, 46)))
    trunk = path(whole((0, -142 - lift), (54, -144 - lift, 68, -112 - lift), (58, -84, 62, -60), (58, -34, 0, -32)), fill("hide"), 3)
    trunk += path(whole((0, -104 - lift), (34, -104, 42, -72), (40, -44, 0, -42)), 'fill="#e4eeb0" opacity=".5" stroke-opacity="0"', 0) + line("M-3 -56 Q0 -52 3 -56", RAMPS["hide"][2], 3)
    trunk += line(f"M-38 {-98 - lift:.1f} Q-18 {-84 - lift:.1f} -3 {-96 - lift:.1f} Q16 {-84 - lift:.1f} 38 {-98 - lift:.1f}", RAMPS["hide"][2], 3)
    cloth = path("M-62 -54 Q0 -34 62 -54 L60 -28 L48 -34 L42 -16 L28 -26 L16 -6 L2 -20 L-12 -5 L-24 -24 L-40 -14 L-46 -32 L-60 -26Z", fill("leather"), 3)
    cloth += rimmed_line("M-62 -54 Q0 -34 62 -54", RAMPS["brown"][1], 8)
    cloth += moved(path("M-11 -6 Q-12 -17 0 -17 Q12 -17 11 -6 Q11 0 6 1 V7 H-6 V1 Q-11 0 -11 -6Z", fill("bone"), 2.6) + mirrored(dot(4.6, -6, 2.6, f'fill="{INK}"', 0.6)) + line("M-2 3 V7 M2 3 V7", INK, 1.6), 0, -40)
    left = limb(f"M-58 {-118 - lift:.1f} Q-100 -96 -92 -52", "hide", 31) + path("M-110 -48 Q-112 -22 -94 -20 Q-74 -20 -73 -42 Q-74 -58 -92 -58 Q-108 -58 -110 -48Z", fill("hide"), 3)
    left += line("M-102 -24 V-34 M-93 -21 V-33 M-84 -23 V-33", INK, 2.6) + line("M-107 -62 Q-92 -54 -75 -62", INK, 14) + line("M-107 -62 Q-92 -54 -75 -62", RAMPS["leather"][1], 8.5)
    right = limb(f"M58 {-116 - lift:.1f} Q104 -92 92 {-124 - lift:.1f}", "hide", 30)
    fist = path("M-18 -4 Q-18 -19 0 -19 Q19 -19 19 0 Q18 17 0 17 Q-17 17 -18 -4Z", fill("hide"), 3) + line("M-17 -6 H-4 M-18 2 H-5 M-15 10 H-5", INK, 2.6)
    pad = path("M-88 -112 Q-88 -146 -56 -148 Q-30 -146 -28 -124 Q-56 -124 -70 -100Z", fill("steel"), 3) + "".join(
        moved(path("M-7 3 L0 -21 L7 3Z", fill("bone"), 2.6), x, y, turn) for x, y, turn in ((-82, -128, -52), (-66, -143, -24), (-46, -146, 4)))
    pad += rimmed_line("M-71 -102 Q-56 -126 -28 -125", RAMPS["gold"][1], 3.4)
    ear = path("M30 -10 Q46 -30 68 -30 Q62 -4 32 8Z", fill("hide"), 3) + path("M36 -8 Q48 -20 58 -22 Q52 -6 38 2Z", 'fill="#a8604a" opacity=".8"', 1.4)
    face = path(whole((0, -43), (30, -44, 36, -16), (44, 4, 40, 18), (32, 38, 0, 38)), fill("hide"), 3)
    face += path("M-33 12 Q0 2 33 12 Q36 34 0 36 Q-36 34 -33 12Z", fill("hide"), 2.8) + path("M-25 14 Q0 8 25 14 Q20 24 0 24 Q-20 24 -25 14Z", 'fill="#4a1410"', 2.2)
    face += mirrored(path("M11 22 Q10 6 17 -4 Q25 8 23 21Z", fill("bone"), 2.4)) + "".join(path(f"M{x} 23 l3 -7 l4 7Z", 'fill="#fffbe8"', 1.4) for x in (-7, 1))
    face += path("M-14 2 Q-15 -8 -5 -10 Q0 -14 5 -10 Q15 -8 14 2 Q0 9 -14 2Z", fill("hide"), 2.6) + mirrored(dot(5.5, 1, 1.8, f'fill="{INK}"', 0.5))
    face += mirrored(path("M8 -14 Q18 -22 28 -16 Q22 -6 8 -10Z", 'fill="#ffd94a"', 2.4) + dot(16.5, -13.5, 2.7, 'fill="#7a1408"', 1) + path("M3 -16 Q16 -30 34 -24 L33 -16 Q18 -20 7 -9Z", 'fill="#234a26"', 2.4))
    knot = path("M-8 -42 Q-22 -62 -4 -74 Q-2 -66 6 -70 Q20 -60 9 -42Z", fill("black"), 2.8) + rimmed_line("M-8 -44 Q0 -48 9 -44", RAMPS["gold"][1], 4)
    ring = f'<circle cx="47" cy="5" r="5.5" fill="none" stroke="{INK}" stroke-width="6.4"/><circle cx="47" cy="5" r="5.5" fill="none" stroke="#e6b049" stroke-width="3"/>'
    head = mirrored(ear) + ring + knot + face + shine("M-25 -28 Q-18 -36 -7 -37", 3, 0.5) + line("M20 -33 L28 -20 M18 -25 L28 -29", RAMPS["hide"][2], 2)
    return (shadow(96) + legs + trunk + cloth + left + moved(club, 91, -126 - lift, 8 + beat * 3, 0.95) + right + moved(fist, 91, -126 - lift, 10)
            + pad + moved(head, 0, -130 - lift * 1.5, beat * 1.5, 0.98))


def golem(beat):
    lift = beat * 1.8
    glow = 0.75 + 0.25 * beat
    def moss(d):
        return path(d, fill("green"), 2.6)
    def rune(d, width=3.4):
        return glowing(d, "#ffa63a", width, glow)
    core = "".join(f'<ellipse cx="0" cy="-96" rx="{r}" ry="{r * 0.8:.0f}" fill="#ff8a2a" stroke="none" opacity=".3"/>' for r in (62, 54, 46))
    legs = boulder((-36, -34), (-52, -52), (-16, -54), (-12, -26), (-50, -24)) + boulder((36, -34), (16, -54), (52, -52), (50, -24), (12, -26))
    legs += boulder((-38, -16), (-56, -22), (-14, -24), (-8, 0), (-62, 0)) + boulder((34, -16), (14, -24), (56, -22), (62, 0), (8, 0))
    trunk = boulder((-12, -104), (-48, -142), (10, -150), (52, -138), (62, -104), (38, -60), (-34, -58), (-60, -98)) + rune("M-6 -122 L-18 -100 L2 -94 L-8 -72 M18 -118 L28 -102 L20 -86")
    waist = boulder((-4, -60), (-34, -66), (34, -68), (42, -50), (0, -38), (-42, -48))
    left = boulder((-84, -92), (-98, -104), (-72, -110), (-64, -78), (-90, -70)) + boulder((-92, -42), (-116, -66), (-82, -76), (-62, -56), (-64, -22), (-92, -10), (-118, -28)) + rune("M-100 -52 L-88 -44 L-96 -30", 3)
    right = boulder((82, -94), (72, -110), (98, -104), (90, -70), (64, -78)) + boulder((86, -44), (82, -76), (116, -66), (118, -28), (92, -10), (64, -22), (62, -56)) + rune("M98 -54 L86 -42 L96 -30", 3)
    shoulders = boulder((-78, -134), (-104, -128), (-82, -156), (-50, -152), (-40, -126), (-62, -102), (-94, -104)) + boulder((74, -134), (50, -152), (82, -156), (104, -128), (94, -104), (62, -102), (40, -126))
    shoulders += moss("M-101 -129 L-82 -157 L-50 -153 L-43 -136 Q-50 -128 -56 -136 Q-62 -122 -70 -134 Q-78 -122 -84 -132 Q-92 -120 -101 -129Z")
    shoulders += moss("M52 -151 L80 -156 L92 -142 Q86 -134 80 -142 Q74 -130 68 -142 Q58 -136 52 -151Z")
    sprout = moved(line("M0 0 Q2 -10 0 -16", INK, 5) + line("M0 0 Q2 -10 0 -16", "#7fb02f", 2.2) + path("M0 -14 Q-14 -14 -16 -26 Q-2 -26 0 -14Z", fill("green"), 2.2) + path("M0 -15 Q4 -28 18 -26 Q14 -13 0 -15Z", fill("green"), 2.2), -74, -152 - lift, beat * 6)
    head = boulder((-4, -14), (-26, -34), (6, -42), (30, -30), (32, 2), (18, 20), (-16, 20), (-32, 0))
    head += path("M-27 -10 L-4 -4 L4 -4 L27 -12 L24 4 L6 6 L-6 6 L-24 5Z", 'fill="#2a1d30"', 2.4) + "".join(
        f'<ellipse cx="{x}" cy="-1" rx="{r}" ry="{r * 0.6:.1f}" fill="#ffa63a" stroke="none" opacity="{0.25 * glow:.2f}"/>' for x in (-14, 14) for r in (13, 10))
    head += path("M-22 -5 L-7 -1 L-8 3 L-20 2Z M22 -6 L7 -1 L8 3 L20 2Z", 'fill="#ffd35a" stroke="#ff8a2a"', 1.4) + line("M-12 13 H12", INK, 3.4) + rune("M4 -36 L-2 -24 L6 -17", 2.4)
    return (shadow(106) + legs + moved(core + waist + trunk + moved(left, 0, 0, beat) + moved(right, 0, 0, -beat) + shoulders, 0, -lift) + sprout + moved(head, 0, -140 - lift * 1.7, beat * 1.5, 1.06))


def spider(beat):
    lift = beat * 2
    def leg(hip, knee, foot, ramp, thick):
        light, middle, dark = RAMPS[ramp]
        (hx, hy), (kx, ky), (fx, fy) = hip, knee, foot
        ky -= lift
        shin = path(f"M{kx - thick * 0.55:.1f} {ky:.1f} Q{(kx + fx) / 2 + 2:.1f} {(ky + fy) / 2 - 10:.1f} {fx} {fy} Q{(kx + fx) / 2 + 14:.1f} {(ky + fy) / 2 - 14:.1f} {kx + thick * 0.6:.1f} {ky - 2:.1f}Z", fill(ramp), 3)
        hairs = line("".join(f"M{hx + (kx - hx) * t:.1f} {hy + (ky - hy) * t - thick * 0.5:.1f} l-3 -7" for t in (0.4, 0.6, 0.8)), INK, 2.4)
        return shin + hairs + limb(f"M{hx} {hy - lift:.1f} Q{(hx + kx) / 2:.1f} {(hy + ky) / 2 - 8:.1f} {kx} {ky:.1f}", ramp, thick) + dot(kx, ky, thick * 0.62, fill("brand"), 2.8)
    far = mirrored(leg((26, -76), (74, -146), (116, -34), "shell", 9) + leg((28, -68), (92, -116), (120, -8), "shell", 10))
    near = mirrored(leg((28, -58), (78, -92), (88, 0), "shell", 11) + leg((22, -48), (50, -76), (46, 4), "shell", 12))
    swell = 1 + beat * 0.015
    hive = path(whole((0, -70), (40, -72, 56, -42), (66, -4, 44, 24), (24, 46, 0, 46)), fill("shell"), 3)
    hive += path(whole((0, -58), (14, -46, 14, -34), (12, -24, 5, -18), (18, -8, 18, 6), (14, 20, 0, 24)), fill("brand"), 2.6) + flat(whole((0, -48), (7, -40, 7, -33), (6, -26, 0, -22)), "#fff0b0", 0.8)
    hive += mirrored(path("M30 -46 Q42 -38 46 -24 Q34 -26 30 -46Z M38 -8 Q50 -4 52 8 Q40 10 38 -8Z", fill("brand"), 2.2)) + shine("M-42 -36 Q-34 -54 -18 -60", 4, 0.4)
    crown = "".join(moved(path("M-7 4 L0 -22 L7 4Z", fill("gold"), 2.6), x, y, turn, size) for x, y, turn, size in ((-46, -46, -44, 0.8), (46, -46, 44, 0.8), (-26, -64, -22, 1), (26, -64, 22, 1), (0, -69, 0, 1.2)))
    fang = path("M5 16 Q20 12 21 26 Q20 42 9 50 Q11 36 5 30Z", fill("bone"), 2.8)
    drop = 30 + 8 * beat
    venom = path(f"M10 {drop + 22:.1f} q5 8 0 11 q-5 -3 0 -11Z", 'fill="#a8f04a"', 2)
    feeler = limb("M22 10 Q44 18 36 40", "shell", 8)
    face = path(whole((0, -34), (30, -36, 38, -8), (40, 18, 18, 26), (8, 29, 0, 27)), fill("shell"), 3) + shine("M-27 -16 Q-23 -27 -11 -29", 3, 0.5)
    def eye(x, y, r):
        return f'<circle cx="{x}" cy="{y}" r="{r + 4}" fill="#ff4a3a" stroke="none" opacity=".3"/>' + dot(x, y, r, 'fill="#f23a2a"', 2.4) + f'<circle cx="{x - r * 0.25:.1f}" cy="{y - r * 0.3:.1f}" r="{r * 0.38:.1f}" fill="#ffe0b0" stroke="none"/>'
    eyes = eye(-11, 1, 8.5) + eye(11, 1, 8.5) + eye(-26, -5, 5) + eye(26, -5, 5) + eye(-8, -18, 4.4) + eye(8, -18, 4.4) + eye(-20, -20, 3.2) + eye(20, -20, 3.2)
    brow = mirrored(path("M2 -8 Q12 -14 22 -8 L20 -3 Q12 -8 3 -3Z", fill("shell"), 2))
    head = mirrored(feeler) + mirrored(fang) + venom + face + eyes + brow
    return shadow(104) + far + moved(crown + hive, 0, -112 - lift, 0, round(swell, 3)) + near + moved(head, 0, -56 - lift * 1.3, beat * 1.5, 1.12)


FIGURES = {1: wolf, 2: ogre, 3: golem, 4: spider, 5: dragon}
# Where the head is, how much larger it is seen, and the light behind it.
PORTRAITS = {1: (0, -122, 0.98, "#cfeefc", "#2f5f8e"), 2: (0, -138, 1.02, "#f2d08a", "#6a4420"), 3: (0, -136, 1.1, "#e0c4f0", "#4c3466"),
             4: (0, -76, 1.05, "#c8e08a", "#2f5030"), 5: (-10, -156, 1.1, "#ffc87a", "#7a1f14")}


# --- files

def used(shapes):
    return [name for name in RAMPS if f"#{name})" in shapes]


def portrait(sid, draw):
    x, y, scale, light, dark = PORTRAITS[sid]
    figure = moved(draw(0.5), 75 - x * scale, 75 - y * scale, 0, scale)
    ground = f'<radialGradient id="light" cx="50%" cy="42%" r="75%"><stop offset="0" stop-color="{light}"/><stop offset="1" stop-color="{dark}"/></radialGradient>'
    back = '<rect width="150" height="150" fill="url(#light)" stroke="none"/>'
    (RES / f"bossHead/boss_{sid}.svg").write_text(picture(150, 150, used(figure), back + figure + "\n").replace("</defs>", ground + "\n</defs>"))


def sheet(sid, draw):
    frames = "".join(moved(draw(-math.cos(math.pi * i / (FRAMES - 1))), i % COLUMNS * WIDTH + FEET[0], i // COLUMNS * HEIGHT + FEET[1], 0, SCALE) + "\n"
                     for i in range(FRAMES))
    drawn = picture(COLUMNS * WIDTH, FRAMES // COLUMNS * HEIGHT, used(frames), frames)
    folder = RES / f"animation/boss/{sid}"
    (folder / "boss.svg").write_text(drawn.replace("<svg ", '<svg data-soft="1" ', 1))
    (folder / "boss.json").write_text(json.dumps({"image": "boss.svg", "frame": [WIDTH, HEIGHT], "columns": COLUMNS,
                                                  "names": f"animation/boss/{sid}/WS/%d.png", "count": 2 * FRAMES - 2, "swings": True}) + "\n")


if __name__ == "__main__":
    for figure in FIGURES.items():
        sheet(*figure)
        portrait(*figure)
