#!/usr/bin/env python3
"""Draws the traps of the wall (res/ui/trap/) and the medals of the researches (res/ui/research/).

An emblem is drawn around the middle, x to the right and y down, at most 30 to each side. A trap and its research share one.
"""
from advisers import INK, RAMPS, RES, dot, fill, line, mirrored, moved, path, picture, rimmed_line
from bosses import boulder, flat, shine

RAMPS.update({
    "wood": ("#d49a5c", "#94602f", "#55321a"), "earth": ("#b98a58", "#80552f", "#4a2d16"), "iron": ("#8e99a6", "#4f5964", "#262c34"),
    "fire": ("#fff0a0", "#ff9a2a", "#d4341a"), "poison": ("#e0ff8a", "#86d02c", "#3c7a10"), "oil": ("#ffe48a", "#f0a020", "#a85a10"),
})
GROUNDS = {                                                     # a medal's own colour, from its middle to its rim
    "red": ("#f5b09a", "#b23c28", "#5e140b"), "green": ("#cbe88a", "#6d9a2c", "#34500f"), "blue": ("#a8d8f8", "#3f7fb8", "#173f66"),
    "purple": ("#dcb8f4", "#8450ae", "#40205e"), "teal": ("#9be8d8", "#2f8c7c", "#0f443c"), "gold": ("#ffe6a0", "#d48f28", "#75420c"),
    "grey": ("#dedad2", "#8f887e", "#47423c"), "brown": ("#d8ac78", "#8a5a30", "#46280f"),
}


# --- pieces

def flame(x, y, size, turn=0):
    return moved(path("M0 27 Q-24 20 -21 -1 Q-17 2 -15 0 Q-19 -12 -8 -25 Q-7 -16 0 -13 Q3 -21 0 -29 Q17 -20 14 -3 Q18 -4 18 -10 Q26 9 17 19 Q10 27 0 27Z", fill("fire"), 3.4)
                 + flat("M0 24 Q-13 20 -11 7 Q-7 10 -5 6 Q-6 -2 2 -7 Q1 1 7 4 Q9 4 9 1 Q15 21 0 24Z", "#fff6c0"), x, y, turn, size)


def stake(x, y, size, tip="bone", turn=0):
    return moved(path("M-5 22 L-5.5 -8 L0 -24 L5.5 -8 L5 22Z", fill("wood"), 2.6) + path("M-5.5 -8 L0 -24 L5.5 -8 Q0 -4 -5.5 -8Z", fill(tip), 2.2), x, y, turn, size)


def pit(stakes, rim):
    """A hole in the ground, its stakes standing in it: the front of the rim hides their feet."""
    hole = f'<ellipse cx="0" cy="12" rx="29" ry="15" {fill(rim)} stroke-width="2.8"/><ellipse cx="0" cy="11" rx="22" ry="10" fill="#22120a" stroke-width="2"/>'
    return hole + stakes + path("M-22 11 Q-18 21 0 21 Q18 21 22 11 L29 12 Q26 27 0 27 Q-26 27 -29 12Z", fill(rim), 2.6)


# --- traps

def spikes():
    grass = "".join(path(f"M{x} {y} l-3 -8 l5 4 l2 -8 l3 8 l5 -3 l-3 7Z", fill("green"), 1.8) for x, y in ((-28, 20), (18, 25)))
    return pit(stake(-13, -2, 0.8, turn=-9) + stake(13, -2, 0.8, turn=9) + stake(0, -5, 1.05) + stake(-7, 5, 0.7, turn=-4) + stake(8, 5, 0.7, turn=5), "earth") + grass


def poisoned_spikes():
    drops = "".join(path(f"M{x} {y} q5 7 0 10 q-5 -3 0 -10Z", fill("poison"), 1.8) for x, y in ((-19, -14), (19, -16)))
    bubbles = dot(-21, 6, 3.2, fill("poison"), 1.8) + dot(20, 4, 2.6, fill("poison"), 1.8)
    return pit(stake(-12, -1, 0.95, "poison", -10) + stake(12, -1, 0.95, "poison", 10) + stake(0, -4, 1.2, "poison"), "earth") + drops + bubbles


def stone_pit():
    return pit(stake(-12, -1, 0.85, "steel", -8) + stake(12, -1, 0.85, "steel", 8) + stake(0, -4, 1.1, "steel"), "steel") + line("M-19 20 L-22 25 M-7 22 L-8 27 M7 22 L8 27 M19 20 L22 25", INK, 2.2)


def jaws():
    def jaw(down, depth):
        teeth = "".join(path(f"M{x - 4.4} {y} L{x + lean} {y + 13} L{x + 4.4} {y}Z", fill("steel"), 2) for x, y, lean in (
            (-19, -depth * 0.62, 3), (-10, -depth * 0.86, 1.5), (0, -depth * 0.93, 0), (10, -depth * 0.86, -1.5), (19, -depth * 0.62, -3)))
        arch = f"M-27 0 Q-25 {-depth} 0 {-depth} Q25 {-depth} 27 0"
        return f'<g transform="scale(1 {down})">{teeth}{line(arch, INK, 10)}{line(arch, RAMPS["iron"][1], 5)}{line(arch, RAMPS["steel"][1], 1.8)}</g>'
    spring = path("M24 -5 L36 -9 Q39 0 36 9 L24 5Z", fill("iron"), 2.6)
    chain = "".join(f'<ellipse cx="{x}" cy="{y}" rx="4.6" ry="3" fill="none" stroke="{c}" stroke-width="{w}"/>' for c, w in ((INK, 4.6), ("#a5b0ba", 1.8)) for x, y in ((4, 27), (12, 29), (20, 28)))
    plate = f'<ellipse cx="0" cy="3" rx="8" ry="4" {fill("gold")} stroke-width="2.2"/>'
    return moved(chain + moved(jaw(1, 25), 0, -3) + plate + moved(jaw(-1, 21), 0, 3) + mirrored(spring + dot(27, 0, 4, fill("gold"), 2.2)), 0, -2, -8, 0.9)


def log():
    def trunk(x, y, size, turn):
        wood = path("M-20 -12 H20 Q28 -12 28 0 Q28 12 20 12 H-20Z", fill("wood"), 2.8) + line("M-6 -4 H14 M-2 5 H20 M2 -8 H10", RAMPS["wood"][2], 2) + shine("M-10 -8.5 H16", 2, 0.35)
        end = f'<ellipse cx="-20" cy="0" rx="8" ry="12" {fill("bone")} stroke-width="2.8"/>' + "".join(
            f'<ellipse cx="-20" cy="0" rx="{r}" ry="{r * 1.5}" fill="none" stroke="#a8703a" stroke-width="1.7"/>' for r in (4.6, 1.6))
        return moved(wood + end, x, y, turn, size)
    slope = path("M-30 28 L30 2 L30 28Z", fill("earth"), 2.8) + line("M-14 24 h6 M6 20 h8 M18 24 h6", RAMPS["earth"][2], 2)
    rush = line("M6 -27 Q18 -27 25 -19 M0 -21 Q10 -23 16 -17", "#fff", 2.8, ' opacity=".75"')
    return slope + trunk(12, -8, 0.7, -22) + trunk(-7, 1, 0.98, -22) + rush


def oil():
    pot = path("M-25 -10 Q-28 22 0 24 Q28 22 25 -10Z", fill("iron"), 3) + shine("M-19 0 Q-17 12 -9 17", 3, 0.45)
    rim = f'<ellipse cx="0" cy="-11" rx="27" ry="8.5" {fill("iron")} stroke-width="3"/><ellipse cx="0" cy="-11" rx="21.5" ry="5.4" {fill("oil")} stroke-width="2"/>'
    spill = path("M3 -7 Q14 -7 20 -10 Q22 0 19 4 Q15 6 15 0 Q13 14 9 13 Q6 12 7 2 Q4 0 3 -7Z", fill("oil"), 2.2)
    bubbles = dot(-9, -16, 4.4, fill("oil"), 2) + dot(2, -19, 3.2, fill("oil"), 1.8) + dot(10, -15, 3.8, fill("oil"), 1.8) + line("M-10 -25 q-3 -3 0 -6 M3 -26 q3 -3 0 -6", "#fff", 2.4, ' opacity=".7"')
    return moved(flame(-15, 22, 0.38, -8) + flame(15, 22, 0.38, 8) + flame(0, 24, 0.4) + pot + rim + spill + bubbles, 0, 0, 0, 0.93)


def rock():
    stone = (boulder((-5, -6), (-14, -25), (8, -27), (24, -14), (28, 6), (17, 22), (-6, 26), (-24, 15), (-28, -6)).replace('stroke-width="6"', 'stroke-width="5.6"')
            + line("M14 -24 L10 -14 L17 -8 M-20 12 L-12 10 L-8 17", INK, 2.2) + shine("M-20 -9 L-12 -20", 2.8, 0.55))
    return moved(stone, -1, 0, 0, 0.95)


def fire_arrow():
    shaft = rimmed_line("M0 -16 V26", RAMPS["wood"][1], 4.4) + mirrored(path("M1 12 L10 18 V32 L1 26Z", fill("red"), 2.4))
    head = path("M-8 -11 L0 -32 L8 -11 L0 -16Z", fill("steel"), 2.6)
    return flame(10, -9, 0.74, 8) + moved(shaft + head, -1, 2, 42)


TRAPS = {"spikes": spikes, "jaws": jaws, "log": log, "oil": oil, "boulder": rock, "fire_arrow": fire_arrow, "default": spikes}


# --- researches

def hammer(x=0, y=0, turn=40, size=1.0):
    return moved(rimmed_line("M0 -8 V28", RAMPS["wood"][1], 5) + path("M-15 -22 H13 L17 -15 L13 -7 H-15Z", fill("steel"), 2.8) + shine("M-11 -18 H8", 2.4, 0.7), x, y, turn, size)


def gear(x, y, size, ramp="steel"):
    teeth = "".join(moved(path("M-5 -14 L-4 -23 H4 L5 -14Z", fill(ramp), 2.6), 0, 0, turn) for turn in range(0, 360, 45))
    return moved(teeth + dot(0, 0, 16, fill(ramp), 2.6) + flat("M-6 -14 H6 L5 -18 H-5Z", RAMPS[ramp][1], 0) + dot(0, 0, 6, f'fill="{INK}"', 1), x, y, 0, size)


def trap_making():
    return gear(-5, 5, 1.0) + hammer(8, -4, 38, 0.95)


def frame():
    beams = rimmed_line("M-18 -18 L18 18 M18 -18 L-18 18", RAMPS["wood"][1], 6) + "".join(rimmed_line(d, RAMPS["wood"][0], 8) for d in ("M-20 -20 V20", "M20 -20 V20", "M-22 -20 H22", "M-22 20 H22"))
    corners = "".join(path(f"M{25 * a} {25 * b} H{8 * a} L{10 * a} {15 * b} H{15 * a} V{10 * b} L{25 * a} {8 * b}Z", fill("steel"), 2.4) + dot(20 * a, 20 * b, 1.8, f'fill="{INK}"', 0.5) for a in (-1, 1) for b in (-1, 1))
    return beams + corners


def fittings():
    plank = "".join(path(f"M{x} -26 H{x + 15} V26 H{x}Z", fill("wood"), 2.6) for x in (-23, -8, 7))
    strap = path("M-27 -5 H12 Q14 -13 23 -12 Q19 -5 28 0 Q19 5 23 12 Q14 13 12 5 H-27Z", fill("iron"), 2.6) + "".join(dot(x, 0, 2.6, fill("steel"), 1.5) for x in (-20, -7, 6))
    return plank + moved(strap, 0, -13, 0, 0.9) + moved(strap, 0, 13, 0, 0.9)


def lantern():
    moon = path("M-24 -8 Q-26 -26 -8 -28 Q-18 -20 -12 -10 Q-8 -3 1 -6 Q-8 6 -17 2 Q-23 -1 -24 -8Z", fill("bone"), 2.4)
    rays = "".join(f'<circle cx="7" cy="8" r="{r}" fill="#ffe27a" stroke="none" opacity=".2"/>' for r in (25, 20))
    lamp = path("M-10 -9 H10 L13 16 H-13Z", fill("fire"), 2.8) + flame(0, 5, 0.36) + path("M-13 -9 L0 -19 L13 -9Z", fill("iron"), 2.6) + path("M-15 15 H15 V21 H-15Z", fill("iron"), 2.6) + line("M-5 -9 L-6 15 M5 -9 L6 15", INK, 1.8)
    return moon + rays + moved('<circle cx="0" cy="-22" r="4" fill="none" stroke-width="3.4"/>' + lamp, 8, 7)


def ballista():
    bow = "M-25 -6 Q-16 -24 0 -22 Q16 -24 25 -6"
    legs = rimmed_line("M0 2 L-15 27 M0 2 L15 27", RAMPS["wood"][1], 5)
    return legs + line("M-25 -6 L0 10 L25 -6", "#f6f0e0", 2) + path("M-5 -18 H5 L6 20 H-6Z", fill("wood"), 2.8) + rimmed_line(bow, RAMPS["wood"][0], 5) + rimmed_line("M0 12 V-18", RAMPS["steel"][1], 2.6) + path("M-6 -18 L0 -31 L6 -18Z", fill("steel"), 2.4) + dot(0, 19, 4.5, fill("gold"), 2.2)


def repairs():
    boards = moved(path("M-26 -6 H26 V6 H-26Z", fill("wood"), 2.6) + line("M-18 0 H14", RAMPS["wood"][2], 1.8), 0, 17, 5) + moved(path("M-22 -5 H22 V5 H-22Z", fill("wood"), 2.6), -2, 7, -12)
    return boards + hammer(4, -8, 48, 0.85) + line("M-22 -8 Q-22 -20 -12 -25 M-15 -5 Q-15 -13 -9 -17", "#fff", 3, ' opacity=".8"')


def footing():
    rows = ((-24, (0, 17, 34, 48)), (-8, (0, 9, 27, 48)), (8, (0, 19, 34, 48)))
    return "".join(path(f"M{a - 24} {y} H{b - 24} V{y + 16} H{a - 24}Z", fill("steel" if (a + y) % 3 else "bone"), 2.6) for y, cuts in rows for a, b in zip(cuts, cuts[1:])) + shine("M-20 -19 H-12 M-2 -19 H5", 2.4, 0.7)


MEDALS = {
    "trap": ("grey", jaws),
    210: ("grey", trap_making), 211: ("purple", poisoned_spikes), 212: ("green", log), 213: ("blue", frame), 214: ("red", oil), 215: ("teal", fittings),
    216: ("blue", lantern), 217: ("brown", rock), 218: ("red", fire_arrow), 219: ("gold", ballista), 220: ("grey", stone_pit), 221: ("teal", repairs), 222: ("green", footing),
}


# --- files

def save(name, size, shapes, ground=""):
    used = [ramp for ramp in RAMPS if f"#{ramp})" in shapes]
    (RES / name).write_text(picture(size, size, used, shapes + "\n").replace("</defs>", ground + "</defs>"))


def medal(name, colour, emblem):
    stops = "".join(f'<stop offset="{at}" stop-color="{tone}"/>' for at, tone in zip((0, 0.5, 1), GROUNDS[colour]))
    ground = f'<radialGradient id="ground" gradientUnits="userSpaceOnUse" cx="38" cy="32" r="50">{stops}</radialGradient>\n'
    face = ('<circle cx="44" cy="46" r="41" fill="#000000" stroke="none" opacity=".3"/>\n' + dot(44, 43.5, 40.5, fill("gold"), 2.6) + "\n" + dot(44, 43.5, 34, fill("ground"), 1.8))
    save(f"research/{name}.svg", 88, f"{face}\n{moved(emblem(), 44, 43.5, 0, 0.82)}", ground)


if __name__ == "__main__":
    for name, emblem in TRAPS.items():
        save(f"trap/{name}.svg", 80, moved(emblem(), 40, 40, 0, 1.12))
    for name, (colour, emblem) in MEDALS.items():
        medal(name, colour, emblem)
