#!/usr/bin/env python3
"""Draws the traps of the wall, the medals of researches and titles, packs of diamonds, stocks of resources and
two emblems of quests.

An emblem is drawn around the middle, x to the right and y down, at most 30 to each side. A trap and its research share one.
"""
import re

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

def ground(colour):
    stops = "".join(f'<stop offset="{at}" stop-color="{tone}"/>' for at, tone in zip((0, 0.5, 1), GROUNDS[colour]))
    return f'<radialGradient id="ground" gradientUnits="userSpaceOnUse" cx="38" cy="32" r="50">{stops}</radialGradient>\n'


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


def sword(x=0, y=0, turn=0, size=1.0, grip="red"):
    return moved(path("M-5 12 L-5 -20 L0 -31 L5 -20 L5 12Z", fill("steel"), 2.6) + line("M0 -24 V10", "#5f6b77", 1.5) + shine("M-2.4 -18 V6", 1.8, 0.8)
                 + rimmed_line("M0 15 V24", RAMPS[grip][1], 4) + path("M-12 9 Q0 14 12 9 L13 15 Q0 19 -13 15Z", fill("gold"), 2.4) + dot(0, 27, 4, fill("gold"), 2.2), x, y, turn, size)


SHIELD = "M0 -24 Q10 -19 21 -19 Q23 10 0 26 Q-23 10 -21 -19 Q-10 -19 0 -24Z"


def shield(ramp, x=0, y=0, size=1.0, sign=""):
    return moved(path(SHIELD, fill("gold"), 2.8) + moved(path(SHIELD, fill(ramp), 2.2), 0, 0, 0, 0.8) + sign + shine("M-13 -11 Q-13 0 -9 8", 2.2, 0.45), x, y, 0, size)


def sparkle(x, y, size):
    return moved(path("M0 -10 Q1 -1 10 0 Q1 1 0 10 Q-1 1 -10 0 Q-1 -1 0 -10Z", 'fill="#fff"', 1.8), x, y, 0, size)


def sharp_blades():
    return sword(0, 2, 34, 1.08) + sparkle(-13, -15, 0.85) + sparkle(17, 12, 0.6)


def target():
    rings = "".join(dot(-3, 2, r, fill(ramp), 2.2) for r, ramp in ((25, "red"), (19, "cream"), (12.5, "red"), (6, "cream")))
    arrow = rimmed_line("M0 0 V-30", RAMPS["wood"][0], 3.4) + mirrored(path("M1 -22 L8 -27 V-38 L1 -33Z", fill("blue"), 2.2))
    return rings + moved(arrow, -3, 2, 48)


def shield_wall():
    return shield("blue", -13, 1, 0.84) + shield("blue", 13, 1, 0.84) + shield("red", 0, 3, 1, path("M-3 -13 H3 V-4 H11 V2 H3 V13 H-3 V2 H-11 V-4 H-3Z", fill("gold"), 1.8))


def gambeson():
    coat = path("M-11 -24 Q0 -17 11 -24 L25 -17 L28 4 L18 7 L17 -2 L19 25 Q0 31 -19 25 L-17 -2 L-18 7 L-28 4 L-25 -17Z", fill("cream"), 2.8)
    seams = line("M-10 -18 V25 M0 -18 V27 M10 -18 V25 M-16 4 H16 M-17 14 H17 M-15 -7 H15", RAMPS["cream"][2], 1.8)
    return coat + seams + rimmed_line("M-17 10 Q0 14 17 10", RAMPS["leather"][1], 4) + dot(0, 12, 3.6, fill("gold"), 2)


def horse():
    neck = path("M-24 28 Q-24 -10 -4 -22 L-1 -31 L6 -23 Q16 -18 21 -4 L28 8 Q28 17 19 17 Q12 15 6 9 Q3 16 8 28Z", fill("brown"), 2.8)
    hair = path("M-24 28 Q-30 -10 -10 -24 L-1 -25 Q-8 -17 -11 -8 L-17 -4 L-13 2 L-19 9 L-14 14 L-19 28Z", fill("black"), 2.4)
    return neck + hair + dot(8, -10, 2.4, f'fill="{INK}"', 0.8) + dot(22, 9, 1.4, f'fill="{INK}"', 0.4)


def barding():
    plates = path("M2 -23 Q14 -20 20 -5 L26 7 L17 11 L9 -2 Q2 -8 0 -15Z", fill("steel"), 2.4) + dot(10, -9, 2.6, f'fill="{INK}"', 1) + path("M6 -22 L13 -35 L13 -19Z", fill("gold"), 2)
    crinet = "".join(path(f"M{x - 8} {y} Q{x + 4} {y - 6} {x + 16} {y + 1} L{x + 14} {y + 10} Q{x + 2} {y + 4} {x - 8} {y + 9}Z", fill("steel"), 2.2) for x, y in ((-13, 19), (-13, 10), (-12, 1), (-8, -8)))
    return horse() + crinet + plates


def lance():
    pennon = path("M2 -20 L25 -17 L16 -10 L24 -3 L2 -6Z", fill("red"), 2.4)
    shaft = rimmed_line("M0 28 V-22", RAMPS["cream"][1], 5) + line("M-2 22 L2 18 M-2 12 L2 8 M-2 2 L2 -2", RAMPS["red"][1], 2.4) + path("M-6 -20 L0 -35 L6 -20Z", fill("steel"), 2.4) + path("M-8 10 L0 6 L8 10 L5 17 H-5Z", fill("gold"), 2.2)
    return shield("blue", -7, 5, 0.85) + moved(pennon + shaft, 2, 1, 26, 0.95)


def dummy():
    post = rimmed_line("M0 28 V-10 M-22 -3 H22", RAMPS["wood"][1], 5.5)
    sack = path("M-11 -8 Q-16 8 -11 20 Q0 24 11 20 Q16 8 11 -8 Q0 -12 -11 -8Z", fill("cream"), 2.6) + line("M-6 2 L6 14 M6 2 L-6 14", RAMPS["red"][1], 3)
    head = dot(0, -18, 10, fill("cream"), 2.6) + line("M-6 -21 l4 4 M-2 -21 l-4 4 M2 -21 l4 4 M6 -21 l-4 4 M-4 -12 H4", INK, 1.8) + line("M-9 -9 Q0 -6 9 -9", RAMPS["leather"][1], 3)
    straw = line("M-22 -3 l-7 -4 M-22 -3 l-8 0 M-22 -3 l-7 4 M22 -3 l7 -4 M22 -3 l8 0 M22 -3 l7 4", INK, 4.4) + line("M-22 -3 l-7 -4 M-22 -3 l-8 0 M-22 -3 l-7 4 M22 -3 l7 -4 M22 -3 l8 0 M22 -3 l7 4", "#f0c25a", 2)
    return straw + post + sack + head


def horseshoe():
    iron = path("M-12 26 L-21 24 Q-30 -26 0 -27 Q30 -26 21 24 L12 26 L11 17 Q20 -14 0 -15 Q-20 -14 -11 17Z", fill("steel"), 2.8)
    nails = mirrored("".join(dot(x, y, 1.9, f'fill="{INK}"', 0.4) for x, y in ((9, -19), (17, -9), (18, 4), (16, 16))))
    heart = path("M0 18 Q-15 7 -10 -2 Q-5 -8 0 -1 Q5 -8 10 -2 Q15 7 0 18Z", fill("red"), 2.4)
    return iron + nails + heart + shine("M-19 0 Q-19 -19 -5 -22", 2.4, 0.7)


def halberds():
    pole = (rimmed_line("M0 30 V-18", RAMPS["wood"][1], 4) + path("M1 -20 Q9 -24 16 -22 Q19 -12 14 -3 Q8 -8 1 -8Z", fill("steel"), 2.4) + path("M-1 -18 L-12 -14 L-1 -10Z", fill("steel"), 2.2) + path("M-4 -21 L0 -36 L4 -21Z", fill("steel"), 2.2))
    return moved(pole, 0, 4, 36, 0.95) + moved(f'<g transform="scale(-1 1)">{pole}</g>', 0, 4, -36, 0.95) + shield("blue", 0, 6, 0.7)


def crossbow():
    bow = "M-25 -3 Q-17 -20 0 -19 Q17 -20 25 -3"
    return moved(line("M-25 -3 L0 5 L25 -3", "#f6f0e0", 2) + path("M-5 -20 H5 L4 14 Q9 20 6 30 H-5 L-4 14Z", fill("wood"), 2.6) + line(bow, INK, 9.5) + line(bow, RAMPS["steel"][1], 5) + shine("M-19 -11 Q-12 -18 -3 -19", 1.8, 0.8)
                 + rimmed_line("M0 4 V-24", RAMPS["cream"][1], 2.2) + path("M-5 -23 L0 -34 L5 -23Z", fill("steel"), 2.2), -1, 1, 38)


def great_helm():
    plume = path("M-3 -20 Q-14 -36 4 -35 Q24 -34 27 -12 Q18 -22 4 -18Z", fill("red"), 2.6)
    pot = path("M-19 -12 Q-18 -23 0 -24 Q18 -23 19 -12 L20 16 Q10 28 0 29 Q-10 28 -20 16Z", fill("steel"), 2.8)
    cross = path("M-3 -23 H3 V-7 H19 V-1 H3 V27 H-3 V-1 H-19 V-7 H-3Z", fill("gold"), 2)
    slits = path("M-16 0 H-5 V4 H-15Z M16 0 H5 V4 H15Z", f'fill="{INK}"', 0.8)
    return plume + pot + cross + slits + mirrored("".join(dot(x, y, 1.5, f'fill="{INK}"', 0.2) for x, y in ((8, 11), (13, 11), (8, 17), (13, 17)))) + shine("M-14 -12 Q-13 -18 -7 -19", 2.4, 0.7)


def trebuchet(burning=False):
    frame = rimmed_line("M-20 24 L-2 -8 L16 24 M-24 25 H22", RAMPS["wood"][1], 5)
    arm = rimmed_line("M-17 14 L20 -24", RAMPS["wood"][0], 5) + line("M20 -24 Q27 -18 25 -9", "#f6f0e0", 2.2)
    weight = path("M-26 6 H-9 L-11 21 H-24Z", fill("iron"), 2.6)
    shot = flame(24, -8, 0.5, 10) if burning else ""
    return frame + arm + weight + dot(-2, -1, 4, fill("gold"), 2.2) + shot + dot(24, -3, 6.2, fill("steel"), 2.6)


def art_of_war():
    book = path("M0 -10 Q-12 -18 -28 -13 V17 Q-12 12 0 20 Q12 12 28 17 V-13 Q12 -18 0 -10Z", fill("cream"), 2.8) + line("M0 -10 V20", INK, 2.2) + line("M-22 -6 Q-12 -9 -6 -5 M-22 1 Q-12 -2 -6 2 M-22 8 Q-12 5 -6 9", RAMPS["cream"][2], 2)
    plan = line("M7 10 Q10 0 15 4 Q20 7 21 -5", RAMPS["red"][1], 2.6) + line("M18 -9 L24 -4 M24 -9 L18 -4", RAMPS["red"][1], 2.4)
    return moved(path("M-31 -9 V22 Q-12 17 0 25 Q12 17 31 22 V-9Z", fill("red"), 2.8) + book + plan, 0, 0, -4, 0.94)


def rations():
    loaf = path("M-28 10 Q-30 -6 -10 -9 Q14 -12 17 4 Q18 15 6 17 H-18 Q-27 17 -28 10Z", fill("wood"), 2.8) + line("M-18 -3 l5 8 M-8 -6 l5 8 M2 -6 l5 8", RAMPS["cream"][0], 3)
    leg = rimmed_line("M-11 11 L-21 20", RAMPS["bone"][0], 4.6) + dot(-24, 19, 3.6, fill("bone"), 2) + dot(-20, 24, 3.6, fill("bone"), 2) + path("M-13 12 Q-14 -6 4 -14 Q22 -18 22 -2 Q19 17 -3 17 Q-10 17 -13 12Z", fill("ginger"), 2.8) + shine("M-5 2 Q-1 -7 8 -9", 3, 0.5)
    return moved(loaf, 1, 8) + moved(leg, 6, -9, 0, 0.95)


def champion():
    crown = path("M-17 0 L-20 -15 L-9 -8 L0 -20 L9 -8 L20 -15 L17 0Z", fill("gold"), 2.6) + "".join(dot(x, y, 2.6, fill("red"), 1.6) for x, y in ((-20, -16), (0, -21), (20, -16)))
    helm = path("M-19 -12 H19 L20 16 Q10 27 0 28 Q-10 27 -20 16Z", fill("steel"), 2.8) + path("M-3.5 -12 H3.5 V28 H-3.5Z", fill("gold"), 2) + path("M-16 0 H-5 V5 H-14Z M16 0 H5 V5 H14Z", f'fill="{INK}"', 0.8)
    return moved(helm, 0, 2) + moved(crown, 0, -9) + shine("M-14 13 L-9 20", 2.4, 0.6)


def eagle():
    feathers = path("M4 6 Q-6 -20 -30 -26 Q-28 -18 -24 -14 L-30 -14 Q-26 -6 -20 -4 L-25 -2 Q-18 6 -10 6 L-13 10 Q-4 14 4 12Z", fill("bone"), 2.6) + line("M-22 -16 Q-10 -10 -4 0 M-18 -5 Q-10 -2 -4 5", RAMPS["bone"][2], 2)
    head = path("M-9 16 Q-13 -10 2 -16 Q14 -20 19 -8 L28 0 Q25 3 19 3 Q14 5 14 14 L11 28 Q0 30 -7 24Z", fill("brown"), 2.8)
    crown = path("M-6 -4 Q-4 -18 8 -18 Q18 -17 19 -8 Q17 0 12 4 L10 -1 L6 7 L3 1 L-2 8 L-3 1Z", fill("white"), 2.4) + path("M16 -9 Q28 -9 28 4 Q22 1 15 2Z", fill("gold"), 2.4) + dot(11, -8, 2.1, f'fill="{INK}"', 0.6) + line("M5 -13 L14 -10", INK, 2.6)
    return feathers + head + crown


def lion():
    mane = "".join(moved(path("M-8 -14 L0 -29 L8 -14Z", fill("ginger"), 2.6), 0, 0, turn) for turn in range(0, 360, 30)) + dot(0, 0, 20, fill("ginger"), 0)
    face = mirrored(dot(13, -13, 5, fill("gold"), 2.4)) + path("M0 -17 Q17 -17 15 0 Q13 15 0 18 Q-13 15 -15 0 Q-17 -17 0 -17Z", fill("gold"), 2.6)
    snout = path("M-9 7 Q-9 0 0 0 Q9 0 9 7 Q6 15 0 13 Q-6 15 -9 7Z", fill("cream"), 2) + path("M-5 -2 H5 L0 5Z", f'fill="{INK}"', 1) + line("M0 4 V10 M-5 10 Q0 14 5 10", INK, 1.8)
    return mane + face + snout + mirrored(dot(7, -5, 2.2, f'fill="{INK}"', 0.6) + line("M3 -9 L12 -11", INK, 2.4))


def sickle():
    blade = path("M-4 12 Q22 14 22 -8 Q20 -27 -4 -28 Q34 -32 32 -4 Q28 24 -2 21Z", fill("steel"), 2.6)
    ear = rimmed_line("M0 26 V-8", RAMPS["gold"][1], 2.6) + path("M0 -26 Q6 -18 0 -12 Q-6 -18 0 -26Z", fill("gold"), 2) + mirrored("".join(path(f"M1 {y} Q3 {y - 10} 11 {y - 12} Q11 {y - 2} 1 {y}Z", fill("gold"), 2) for y in (8, 0, -8)))
    return moved(ear, -13, 0, -10, 0.98) + moved(blade + rimmed_line("M-5 16 L-16 21", RAMPS["wood"][1], 6), -2, 4, -8, 0.84)


def savings():
    def pile(x, y, count):
        return "".join(f'<ellipse cx="{x}" cy="{y - i * 6}" rx="11" ry="5" {fill("gold")} stroke-width="2.4"/>' for i in range(count)) + f'<ellipse cx="{x}" cy="{y - count * 6 + 6}" rx="6" ry="2.4" fill="none" stroke="#9a6420" stroke-width="1.6"/>'
    return pile(-14, 14, 3) + pile(13, 14, 6) + pile(-1, 22, 4)


def horn():
    tube = path("M-26 -8 Q-22 22 8 20 Q26 16 28 -18 L12 -24 Q10 0 -2 4 Q-14 6 -20 -11Z", fill("bone"), 2.8)
    bands = line("M-16 6 L-10 1 M6 20 L2 4", INK, 8) + line("M-16 6 L-10 1 M6 20 L2 4", RAMPS["gold"][1], 4) + f'<ellipse cx="20" cy="-21" rx="9" ry="4.6" {fill("gold")} stroke-width="2.6" transform="rotate(20 20 -21)"/>'
    return moved(tube + bands + rimmed_line("M-27 -11 L-19 -14", RAMPS["gold"][1], 4), -1, 3) + shine("M-13 15 Q-2 21 9 16", 2.2, 0.6)


def wagon():
    wheel = dot(0, 0, 10, fill("wood"), 2.8) + dot(0, 0, 6.4, f'fill="{RAMPS["wood"][2]}"', 1.6) + line("M-6 0 H6 M0 -6 V6", RAMPS["wood"][0], 2.2) + dot(0, 0, 2.6, fill("gold"), 1.6)
    cover = path("M-24 6 Q-27 -24 0 -24 Q27 -24 24 6Z", fill("cream"), 2.8) + line("M-11 5 Q-14 -14 -8 -22 M11 5 Q14 -14 8 -22", RAMPS["cream"][2], 2.2)
    return cover + path("M-28 3 H28 L24 15 H-24Z", fill("wood"), 2.8) + moved(wheel, -14, 17) + moved(wheel, 14, 17)


MEDALS = {
    "trap": ("grey", jaws),
    112: ("red", sharp_blades), 113: ("green", target), 115: ("blue", shield_wall), 116: ("teal", gambeson), 117: ("brown", barding), 120: ("gold", lance),
    122: ("red", dummy), 123: ("green", horseshoe), 124: ("purple", halberds), 125: ("teal", crossbow), 126: ("blue", great_helm), 127: ("grey", trebuchet),
    128: ("purple", art_of_war), 129: ("green", rations), 130: ("red", champion), 131: ("blue", eagle), 132: ("purple", lion),
    133: ("red", lambda: trebuchet(burning=True)),
    210: ("grey", trap_making), 211: ("purple", poisoned_spikes), 212: ("green", log), 213: ("blue", frame), 214: ("red", oil), 215: ("teal", fittings),
    216: ("blue", lantern), 217: ("brown", rock), 218: ("red", fire_arrow), 219: ("gold", ballista), 220: ("grey", stone_pit), 221: ("teal", repairs), 222: ("green", footing),
    317: ("green", sickle), 320: ("purple", savings), 321: ("red", horn), 322: ("gold", wagon),
}


# --- titles of the king's court, honours and disgraces

def crown():
    points = "".join(dot(x, y, 4, fill("gold"), 2.2) for x, y in ((-26, -11), (0, -23), (26, -11)))
    return moved(path("M-22 20 L-26 -9 L-12 3 L0 -20 L12 3 L26 -9 L22 20Z", fill("gold"), 2.8) + points + path("M-23 13 Q0 18 23 13 V22 Q0 27 -23 22Z", fill("red"), 2.4)
                 + dot(0, 19, 3, fill("blue"), 1.8) + mirrored(dot(13, 18, 2.4, fill("cream"), 1.6)) + shine("M-19 8 L-21 -2", 2.4, 0.7), 0, 1, 0, 0.95)


def duke():
    return sword(0, 0, 38) + sword(0, 0, -38) + shield("purple", 0, 2, 0.86, moved(path("M-10 7 L-12 -6 L-5 0 L0 -10 L5 0 L12 -6 L10 7Z", fill("gold"), 2), 0, 1))


def chancellor():
    scroll = path("M-17 -21 H17 V19 H-17Z", fill("cream"), 2.6) + line("M-10 -11 H10 M-10 -4 H10 M-10 3 H3", RAMPS["cream"][2], 2.2) + "".join(
        path(f"M-22 {y} H22 V{y + 8} H-22Z", fill("cream"), 2.6) for y in (-27, 17))
    seal = path("M4 10 L1 25 L7 21 L13 25 L11 10Z", fill("red"), 2) + dot(7.5, 9, 6.5, fill("red"), 2.2) + dot(7.5, 9, 2.6, fill("gold"), 1.2)
    return scroll + seal


def forester():
    boughs = "".join(path(f"M0 {y - 17} L{w} {y + 4} Q0 {y + 9} {-w} {y + 4}Z", fill("green"), 2.6) for y, w in ((12, 21), (1, 17), (-10, 12)))
    axe = moved(rimmed_line("M0 18 V-14", RAMPS["wood"][1], 4) + path("M-2 -15 H5 Q14 -19 17 -14 Q18 -4 13 0 Q9 -5 -2 -5Z", fill("steel"), 2.4), 10, 9, 24, 0.9)
    return moved(path("M-4 14 H4 V27 H-4Z", fill("wood"), 2.6) + boughs, -6, 0) + axe


def traitor():
    blood = "".join(path(f"M{x} {y} q5 7 0 10 q-5 -3 0 -10Z", fill("red"), 1.8) for x, y in ((-15, 13), (-6, 19)))
    return moved(sword(0, 0, 0, 0.95, "purple"), 2, -1, 222) + blood


def coward():
    return moved(rimmed_line("M-15 28 V-25", RAMPS["wood"][1], 4.4) + path("M-12 -23 Q0 -29 9 -22 Q17 -17 25 -21 L20 -9 L25 2 Q15 7 7 1 Q-2 -5 -12 0Z", fill("white"), 2.8) + line("M-6 -14 Q2 -17 9 -12", RAMPS["white"][2], 2), -2, 0, 6)


def spendthrift():
    coins = "".join(f'<ellipse cx="{x}" cy="{y}" rx="6" ry="4" {fill("gold")} stroke-width="2.2"/>' for x, y in ((16, 25), (23, 17), (6, 26)))
    purse = path("M-9 -14 Q-26 2 -19 16 Q-13 23 2 22 L6 15 L11 18 L13 10 L18 9 Q18 -4 7 -14Z", fill("leather"), 2.8) + path("M-13 -24 Q-1 -17 11 -24 L7 -13 Q-1 -9 -9 -13Z", fill("leather"), 2.6) + rimmed_line("M-9 -13 Q-1 -9 7 -13", RAMPS["gold"][1], 3)
    return moved(purse + shine("M-13 0 Q-16 7 -13 12", 2.4, 0.4), -2, 0) + coins


def fool():
    cap = path("M-4 12 Q-8 -12 -24 -8 Q-31 -4 -29 7 Q-24 1 -20 4 Q-15 8 -17 18Z", fill("red"), 2.6) + path("M4 12 Q8 -12 24 -8 Q31 -4 29 7 Q24 1 20 4 Q15 8 17 18Z", fill("green"), 2.6)
    cap += path("M-17 17 Q-15 -8 0 -25 Q15 -8 17 17Z", fill("gold"), 2.6) + path("M-19 14 Q0 20 19 14 V22 Q0 28 -19 22Z", fill("purple"), 2.6)
    return cap + "".join(dot(x, y, 4, fill("gold"), 2.2) for x, y in ((-29, 9), (29, 9), (0, -26)))


def beggar():
    bowl = path("M-25 0 Q-22 23 -7 24 H7 Q22 23 25 0Z", fill("wood"), 2.8) + f'<ellipse cx="0" cy="0" rx="25" ry="7.5" {fill("wood")} stroke-width="2.8"/><ellipse cx="0" cy="1" rx="19.5" ry="4.6" fill="{INK}" stroke="none"/>'
    return bowl + line("M13 9 L9 14 L13 18", INK, 2) + dot(2, -15, 6.5, fill("gold"), 2.4) + line("M-8 -23 V-16 M12 -23 V-16", "#fff", 2.4, ' opacity=".7"') + shine("M-17 10 Q-14 17 -9 19", 2.4, 0.4)


HONOURS = {3001: ("red", crown), 3002: ("blue", duke), 3003: ("red", halberds), 3004: ("purple", chancellor), 3005: ("teal", hammer), 3006: ("green", savings), 3007: ("brown", forester)}
DISGRACES = {3101: traitor, 3102: coward, 3103: spendthrift, 3104: fool, 3105: beggar}


# --- packs of diamonds, from the handful to the treasury

def diamond(x, y, size, turn=0):
    cut = path("M-17 -21 H17 L28 -6 L0 26 L-28 -6Z", 'fill="#2f9bdb"', 5)
    facets = (("M-17 -21 L-28 -6 H-11Z M0 -21 L-11 -6 H11Z M-28 -6 H-11 L0 26Z", "#7fd8fa"), ("M-17 -21 H0 L-11 -6Z", "#f2fdff"), ("M0 -21 H17 L11 -6Z", "#bdeafc"),
              ("M-11 -6 H0 V26Z", "#55b8ea"), ("M11 -6 H28 L0 26Z", "#14609e"))
    return moved(cut + "".join(flat(d, colour) for d, colour in facets), x, y, turn, size)


def heap(*gems):
    return "".join(diamond(x, y, size, turn) for x, y, size, turn in gems)


def handful():
    return heap((-12, 8, 0.48, -14), (13, 9, 0.46, 14), (0, -4, 0.62, 0))


def sack(ramp, gems):
    body = path("M-15 -8 Q-32 8 -24 23 Q-18 29 0 29 Q18 29 24 23 Q32 8 15 -8Z", fill(ramp), 2.8) + shine("M-17 4 Q-22 12 -18 20", 2.8, 0.4)
    rim = path("M-19 -13 Q0 -4 19 -13 L15 -3 Q0 4 -15 -3Z", fill(ramp), 2.6) + rimmed_line("M-15 -3 Q0 4 15 -3", RAMPS["gold"][1], 3.2)
    return gems + body + rim


def pouch():
    return moved(sack("red", heap((-8, -13, 0.36, -14), (9, -13, 0.36, 14), (0, -16, 0.42, 0))), 0, 3, 0, 0.88)


def bag():
    return sack("leather", heap((-15, -13, 0.36, -24), (15, -13, 0.36, 24), (-7, -19, 0.42, -8), (8, -18, 0.42, 10))) + heap((-20, 20, 0.34, -12), (20, 20, 0.36, 10), (0, 15, 0.4, 0))


def chest(wood="wood"):
    lid = path("M-25 -6 L-28 -20 Q-24 -30 0 -30 Q24 -30 28 -20 L25 -6Z", fill(wood), 2.8) + path("M-22 -7 L-24 -18 Q-18 -24 0 -24 Q18 -24 24 -18 L22 -7Z", f'fill="{RAMPS["earth"][2]}"', 2)
    gems = heap((-17, -5, 0.36, -12), (17, -5, 0.36, 12), (-7, -11, 0.42, -6), (8, -11, 0.42, 8), (0, -4, 0.4, 0))
    box = path("M-27 -1 H27 L25 25 H-25Z", fill(wood), 2.8) + "".join(path(f"M{x} -1 H{x + 7} V25 H{x}Z", fill("gold"), 2.2) for x in (-21, 14))
    return lid + gems + box + path("M-28 -3 H28 V4 H-28Z", fill("gold"), 2.4) + path("M-6 0 H6 V11 Q0 16 -6 11Z", fill("gold"), 2.2) + dot(0, 6, 1.8, f'fill="{INK}"', 0.4)


def treasury():
    return moved(chest("purple"), 0, -3, 0, 0.92) + heap((-22, 18, 0.3, -16), (22, 18, 0.3, 16), (-11, 21, 0.34, -6), (11, 21, 0.34, 6), (0, 18, 0.4, 0)) + sparkle(-23, -22, 0.55) + sparkle(25, -17, 0.45)


PACKS = (handful, pouch, bag, chest, treasury)


# --- stocks of resources: the larger, the more stars

STOCKS = {"silver": 21001, "food": 21051, "wood": 21101, "rock": 21151, "mine": 21201}      # the sid of the smallest
TIERS = ("green", "blue", "purple", "gold", "red")


def stock(resource, tier):
    """The resource's own picture on a tile of the tier's colour."""
    defs, shapes = re.search("<svg[^>]*>\\s*(?:<defs>(.*)</defs>)?(.*)</svg>", (RES / f"common/{resource}_big.svg").read_text(), re.DOTALL).groups("")
    tile = ('<rect x="2" y="3" width="76" height="76" rx="13" fill="#000000" stroke="none" opacity=".3"/>\n'
            f'<rect x="2" y="1.5" width="76" height="75" rx="12" {fill("gold")} stroke-width="2.4"/>\n'
            f'<rect x="5.6" y="5" width="68.8" height="68" rx="9" {fill("ground")} stroke-width="1.6"/>\n' + shine("M9 20 Q9 8.5 20 8.5 H60 Q71 8.5 71 20", 1.6))
    star = path("M0 -6 L1.6 -2 L5.8 -1.8 L2.5 .9 L3.6 5 L0 2.7 L-3.6 5 L-2.5 .9 L-5.8 -1.8 L-1.6 -2Z", 'fill="#ffe27a"', 1.8)
    stars = "".join(moved(star, 40 + 11 * (i - tier / 2), 67) for i in range(tier + 1))
    return f'{tile}\n<g stroke="none" transform="translate(13 5) scale(.84)">{shapes}</g>\n{stars}', defs + ground(TIERS[tier])


# --- files

def save(name, size, shapes, gradients=""):
    used = [ramp for ramp in RAMPS if f"#{ramp})" in shapes]
    (RES / name).write_text(picture(size, size, used, shapes + "\n").replace("</defs>", gradients + "</defs>"))


def medal(file, colour, emblem, rim="gold"):
    face = ('<circle cx="44" cy="46" r="41" fill="#000000" stroke="none" opacity=".3"/>\n' + dot(44, 43.5, 40.5, fill(rim), 2.6) + "\n" + dot(44, 43.5, 34, fill("ground"), 1.8))
    save(file, 88, f"{face}\n{moved(emblem(), 44, 43.5, 0, 0.88)}", ground(colour))


if __name__ == "__main__":
    for name, emblem in TRAPS.items():
        save(f"trap/{name}.svg", 80, moved(emblem(), 40, 40, 0, 1.12))
    for name, (colour, emblem) in MEDALS.items():
        medal(f"research/{name}.svg", colour, emblem)
    for sid, (colour, emblem) in HONOURS.items():
        medal(f"title/{sid}.svg", colour, emblem)
    for sid, emblem in DISGRACES.items():
        medal(f"title/{sid}.svg", "grey", emblem, "iron")
    for number, emblem in ((4, great_helm), (6, spikes)):
        save(f"quest/quest_{number}.svg", 96, moved(emblem(), 48, 48, 0, 1.28))
    for number, emblem in enumerate(PACKS, 1):
        save(f"common/gold_pack{number}.svg", 64, moved(emblem(), 32, 32, 0, 0.98))
    for resource, smallest in STOCKS.items():
        for tier in range(len(TIERS)):
            save(f"item/{smallest + tier}.svg", 80, *stock(resource, tier))
