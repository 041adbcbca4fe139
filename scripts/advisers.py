#!/usr/bin/env python3
"""Draws the lord and his six advisers in the mansion: a sheet of six frames each below res/ui/animation/fudi/, and the
glow behind those who have news, below res/ui/effect/outlight/.

All shapes are given from the middle of the head, x to the right and y down; the soles are at 192. `beat` swings from -1
to 1 and back while the frames play. Hands and what they hold lie over the robe.
"""
import json
import math
import pathlib

RES = pathlib.Path(__file__).parent.parent / "res/ui"
FRAMES, WIDTH, HEIGHT, SCALE, HEAD = 6, 160, 240, 0.8, (80, 80)
INK = "#2a1508"

RAMPS = {                                                       # from the light to the shade
    "gold": ("#fff0b0", "#e6b049", "#9a6420"), "red": ("#e8634a", "#b42d1c", "#741408"),
    "purple": ("#dcb3f2", "#9256bd", "#552a7a"), "blue": ("#9fd2f5", "#4a90c9", "#1f5586"),
    "green": ("#cdea7c", "#7fb02f", "#42690f"), "teal": ("#8fe0cf", "#2f9c8a", "#125a50"),
    "steel": ("#f0f3f5", "#a5b0ba", "#5f6b77"), "leather": ("#c58a52", "#8a5326", "#4f2b10"),
    "cream": ("#fffdf0", "#f0dfb4", "#b99a62"), "white": ("#f1eee8", "#c9c3ba", "#8d867c"),
    "black": ("#5a4a4a", "#2e2426", "#171012"), "brown": ("#9c6238", "#693a1b", "#3b1d0b"),
    "ginger": ("#e8824a", "#b04a1d", "#6a230a"),
    "fair": ("#ffe6cc", "#f4c59a", "#cf9264"), "tan": ("#f3cda4", "#d99f6c", "#a36b3e"), "dark": ("#c98f62", "#9c6339", "#653a1c"),
}


# --- shapes

def fill(ramp):
    return f'fill="url(#{ramp})"'


def path(d, look, rim=2.8, more=""):
    return f'<path d="{d}" {look} stroke-width="{rim}"{more}/>'


def line(d, colour, width, more=""):
    return f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{width}"{more}/>'


def rimmed_line(d, colour, width):
    return line(d, INK, width + 5) + line(d, colour, width)


def dot(x, y, r, look, rim=2.6):
    return f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{r}" {look} stroke-width="{rim}"/>'


def moved(shapes, x=0, y=0, turn=0, scale=1):
    return f'<g transform="translate({x:.1f} {y:.1f}) rotate({turn:.1f}) scale({scale})">{shapes}</g>'


def mirrored(shapes):
    return shapes + f'<g transform="scale(-1 1)">{shapes}</g>'


# --- heads

def eyes(colour, brow, lady):
    lash, width = (" L12 -5", 2.6) if lady else ("", 4.2)
    eye = (path("M-7.5 1 Q0 -8 8 -1 Q1 6 -7.5 1Z", 'fill="#fff"', 1.4) + f'<circle cx=".3" cy="-.6" r="3.7" fill="{colour}" stroke="none"/>'
           '<circle cx=".3" cy="-.6" r="1.9" fill="#140a08" stroke="none"/><circle cx="1" cy="-2.2" r="1.2" fill="#fff" stroke="none"/>'
           + line("M-8 .5 Q0 -8.5 9 -2" + lash, INK, 2.8) + line("M-8 -9 Q2 -15 11 -9", brow, width))
    return mirrored(moved(eye, 13, -8))


def face(skin, eye, hair, lady=False, beard=0):
    """`beard`: how far down it reaches."""
    dark = RAMPS[hair][2]
    shapes = mirrored(f'<ellipse cx="30" cy="-8" rx="5.5" ry="8" {fill(skin)} stroke-width="2.6"/>')
    shapes += path("M-29 -22 Q-29 8 -17 22 Q0 35 17 22 Q29 8 29 -22 Q26 -46 0 -46 Q-26 -46 -29 -22Z" if lady else
                   "M-30 -22 Q-31 8 -23 20 Q-12 33 0 33 Q12 33 23 20 Q31 8 30 -22 Q26 -46 0 -46 Q-26 -46 -30 -22Z", fill(skin), 3)
    shapes += mirrored('<ellipse cx="17" cy="6" rx="6" ry="4" fill="#e8714f" stroke="none" opacity=".28"/>')
    if beard:
        shapes += path(f"M-30 -10 Q-31 20 -22 30 Q-8 {beard - 8} 0 {beard} Q8 {beard - 8} 22 30 Q31 20 30 -10 Q24 6 14 8 Q0 3 -14 8 Q-24 6 -30 -10Z", fill(hair))
        shapes += line("M-12 24 Q-10 34 -4 42 M12 24 Q10 34 4 42", dark, 1.8, ' opacity=".7"')
        shapes += path("M-7 17 Q0 21 7 17 Q0 13 -7 17Z", 'fill="#a0442f"', 1.6)
    elif lady:
        shapes += path("M-7.5 17 Q-3 13.5 0 15.5 Q3 13.5 7.5 17 Q0 23 -7.5 17Z", 'fill="#c9473a"', 1)
    else:
        shapes += line("M-8 18 Q1 21 9 16.5", "#7a3a22", 2.6)
    return shapes + line("M-1 -6 Q-4.5 4 -3 7 Q0 9.5 3.5 7.5", RAMPS[skin][2], 2.3) + eyes(eye, dark, lady)


SHINE = line("M-25 -42 Q-15 -54 2 -54", "#fff", 3, ' opacity=".35"')


def short_hair(hair):
    return path("M-33 -14 Q-40 -60 0 -61 Q40 -60 33 -14 Q29 -22 27 -32 Q14 -30 4 -38 Q-8 -28 -26 -31 Q-29 -22 -33 -14Z", fill(hair)) + SHINE


def parted_hair(hair):
    return path("M-37 6 Q-43 -60 0 -62 Q43 -60 37 6 Q29 -8 28 -26 Q8 -30 -6 -46 Q-12 -28 -27 -22 Q-29 -8 -37 6Z", fill(hair)) + SHINE


def long_hair(hair, sway):
    return path(f"M-37 -12 Q-42 -58 0 -60 Q42 -58 37 -12 Q40 20 {46 + sway:.1f} 62 Q26 76 0 72 Q-26 76 {-46 + sway:.1f} 62 Q-40 20 -37 -12Z", fill(hair), 3)


def crown():
    points = "".join(dot(x, y, 4.3, fill("gold"), 2.1) for x, y in ((-26, -14), (0, -24), (26, -14)))
    stones = dot(0, 17.4, 3, 'fill="#d83a25"', 1.4) + mirrored(dot(12, 17.4, 2.4, 'fill="#4a90c9"', 1.3))
    return moved(path("M-26 -12 L-14 2 L0 -22 L14 2 L26 -12 L20 19 H-20Z", fill("gold")) + path("M-21 13 H21 V22 H-21Z", fill("cream"), 2.2)
                 + points + stones, 0, -58, 0, 1.12)


def tiara():
    band = "M-33 -31 Q0 -47 33 -31"
    return line(band, INK, 7.5) + line(band, "#f0c25a", 3.6) + path("M0 -47 L6 -38 L0 -29 L-6 -38Z", fill("blue"), 2.2)


# --- bodies

def robe(cloth, trim, lift, wide=0):
    """From the neck to the floor, open over a strip of `trim`."""
    top = 40 - lift
    shapes = mirrored(path("M4 186 Q6 178 20 179 Q32 182 32 192 H4Z", fill("leather")))
    shapes += path(f"M-20 {top:.1f} Q-44 {top + 4:.1f} {-46 - wide} 74 Q{-44 - wide} 130 {-54 - wide} 180 Q0 196 {54 + wide} 180 Q{44 + wide} 130 {46 + wide} 74 Q44 {top + 4:.1f} 20 {top:.1f} Q0 56 -20 {top:.1f}Z", fill(cloth), 3)
    shapes += line(f"M-30 130 Q-34 158 {-38 - wide} 178 M30 130 Q34 158 {38 + wide} 178", RAMPS[cloth][2], 2.2, ' opacity=".7"')
    shapes += path("M-9 50 L-12 187 Q0 190 12 187 L9 50Z", fill(trim), 2.2)
    hem = f"M{-53 - wide} 174 Q0 190 {53 + wide} 174"
    return shapes + line(hem, INK, 9) + line(hem, RAMPS[trim][1], 5)


def belt(colour, wide=0):
    band = f"M{-44 - wide} 112 Q0 124 {44 + wide} 112"
    return line(band, INK, 13) + line(band, RAMPS[colour][1], 8) + path("M-8 110 H8 V126 H-8Z", fill("gold"), 2.4)


def neck(skin):
    return path("M-13 20 H13 V44 Q0 56 -13 44Z", fill(skin), 2.6)


def arm(cloth, skin, shoulder, elbow, hand, cuff="gold"):
    """A sleeve that widens towards its cuff, and a fist."""
    (sx, sy), (ex, ey), (hx, hy) = shoulder, elbow, hand
    reach = math.hypot(hx - ex, hy - ey) or 1
    ux, uy = (hx - ex) / reach, (hy - ey) / reach
    wrist = hx - ux * 13, hy - uy * 13
    bone = f"M{sx} {sy:.1f} Q{ex} {ey:.1f} {wrist[0]:.1f} {wrist[1]:.1f}"
    edge = f"M{wrist[0] - uy * 9:.1f} {wrist[1] + ux * 9:.1f} L{wrist[0] + uy * 9:.1f} {wrist[1] - ux * 9:.1f}"
    return (line(bone, INK, 25) + line(bone, RAMPS[cloth][1], 19.5) + line(bone, RAMPS[cloth][0], 4, ' opacity=".45" transform="translate(-3 -3)"')
            + dot(hx, hy, 8.5, fill(skin)) + line(edge, INK, 9.5) + line(edge, RAMPS[cuff][1], 4.8))


def cape(cloth, sway, lift):
    return path(f"M-30 {46 - lift:.1f} Q-58 60 {-60 + sway:.1f} 182 Q-30 {188 + sway:.1f} 0 182 Q30 {188 - sway:.1f} {60 + sway:.1f} 182 Q58 60 30 {46 - lift:.1f}Z", fill(cloth), 3)


SHADOW = '<ellipse cx="0" cy="190" rx="66" ry="9" fill="#140a08" stroke="none" opacity=".35"/>'


# --- the seven

def lord(beat):
    """He sits: the robe falls from his knees."""
    lift = beat * 1.4
    fur = path(f"M-22 {40 - lift:.1f} Q-52 44 -58 82 Q-44 92 -34 84 Q-24 66 0 70 Q24 66 34 84 Q44 92 58 82 Q52 44 22 {40 - lift:.1f} Q0 58 -22 {40 - lift:.1f}Z", fill("cream"))
    specks = "".join(line(f"M{x} {y} v5", INK, 2.6) for x, y in ((-44, 62), (-30, 56), (-46, 76), (-14, 60), (14, 60), (30, 56), (44, 62), (46, 76)))
    gown = path("M-32 66 Q-36 96 -46 118 Q-52 132 -46 150 L-50 184 Q0 196 50 184 L46 150 Q52 132 46 118 Q36 96 32 66Z", fill("red"), 3)
    knees = mirrored(path("M3 124 Q22 106 44 120 Q52 138 42 152 Q22 162 4 150Z", fill("red"), 2.4) + line("M14 156 Q16 172 12 184 M34 156 Q38 170 38 182", RAMPS["red"][2], 2.2, ' opacity=".7"'))
    hem = "M-48 179 Q0 191 48 179"
    shoes = mirrored(path("M8 188 Q10 178 24 180 Q36 184 36 194 H8Z", fill("leather")))
    sceptre = moved(rimmed_line("M0 34 V-34", RAMPS["gold"][1], 5) + dot(0, -40, 8, fill("gold")) + dot(0, -40, 3.2, 'fill="#d83a25"', 1.4), 60, 96, 10 + beat * 3)
    return (SHADOW + shoes + gown + knees + path("M-7 70 L-8 187 Q0 190 8 187 L7 70Z", fill("gold"), 2.2) + line(hem, INK, 9) + line(hem, RAMPS["cream"][1], 5)
            + sceptre + arm("red", "fair", (42, 72), (62, 88), (58, 112), "cream") + arm("red", "fair", (-42, 72), (-62, 88), (-56, 116), "cream") + fur + specks
            + dot(0, 74, 6.5, fill("blue"))
            + moved(face("fair", "#4a2c16", "brown", beard=56) + short_hair("brown") + crown(), 0, -lift))


def prime_minister(beat):
    lift = beat * 1.5
    cap = path("M-36 -26 Q-40 -62 -22 -72 Q0 -80 22 -72 Q40 -62 36 -26 Q0 -42 -36 -26Z", fill("purple"), 3) + path("M-38 -22 Q0 -40 38 -22 V-33 Q0 -51 -38 -33Z", fill("gold"), 2.4) + dot(0, -39, 5, fill("red"), 2)
    roll = 12 + beat * 3
    scroll = (path(f"M-26 -4 H26 V{roll + 14:.1f} Q0 {roll + 19:.1f} -26 {roll + 14:.1f}Z", fill("cream"), 2.6)
              + line("M-16 5 H16 M-16 12 H12 M-16 19 H14", "#8a6238", 2) + path("M-33 -9 H33 V1 H-33Z", fill("gold"), 2.6)
              + path(f"M-31 {roll + 11:.1f} H31 V{roll + 20:.1f} H-31Z", fill("gold"), 2.6))
    beard = path(f"M-27 8 Q-26 40 -14 66 Q{-6 + beat:.1f} 84 {beat * 3:.1f} 92 Q{8 + beat:.1f} 82 14 66 Q26 40 27 8Z", fill("white")) + line("M-11 34 Q-8 56 -3 74 M11 34 Q9 54 4 74", RAMPS["white"][2], 2, ' opacity=".7"')
    return (SHADOW + robe("purple", "gold", lift) + belt("gold")
            + moved(scroll, 0, 116 - lift) + arm("purple", "fair", (-40, 62), (-56, 104), (-31, 113 - lift)) + arm("purple", "fair", (40, 62), (56, 104), (31, 113 - lift))
            + moved(beard + face("fair", "#4c6275", "white", beard=48) + short_hair("white") + cap, 0, -lift, beat * 1.5))


def general(beat):
    lift = beat * 1.2
    skirt = "".join(path(f"M{x} 112 L{x - 2} 150 L{x + 7} 156 L{x + 16} 150 L{x + 15} 112Z", fill("leather"), 2.4) + dot(x + 7, 146, 2.4, fill("gold"), 1) for x in (-38, -23, -8, 7, 22))
    legs = mirrored(path("M6 140 H30 L28 184 Q36 186 36 193 H6Z", fill("steel")) + line("M10 162 H28", INK, 2.2))
    plate = path(f"M-22 {42 - lift:.1f} Q-42 48 -40 78 L-36 116 Q0 126 36 116 L40 78 Q42 48 22 {42 - lift:.1f} Q0 56 -22 {42 - lift:.1f}Z", fill("gold"), 3)
    plate += line("M0 58 V118 M-30 86 Q-14 96 0 86 Q14 96 30 86", RAMPS["gold"][2], 2.2) + line("M-26 58 L-28 84", "#fff", 3, ' opacity=".55"')
    shoulders = mirrored(path("M24 48 Q58 42 62 80 Q46 70 30 76Z", fill("gold")) + line("M30 74 Q46 68 60 79", RAMPS["red"][1], 3))
    sword = path("M-5 8 L-4 74 L0 82 L4 74 L5 8Z", fill("steel")) + line("M0 12 V70", "#5f6b77", 1.6) + path("M-20 0 H20 V9 H-20Z", fill("gold")) + rimmed_line("M0 -14 V-2", RAMPS["leather"][1], 4) + dot(0, -19, 5.5, fill("red"))
    tip = beat * 4
    plume = path(f"M-4 -58 Q{-30 + tip:.1f} -88 {6 + tip:.1f} -84 Q{46 + tip:.1f} -78 {44 + tip * 1.6:.1f} -30 Q30 -58 4 -58Z", fill("red"), 3)
    helmet = (plume + path("M-36 8 Q-42 -64 0 -66 Q42 -64 36 8 L25 14 L26 -24 Q0 -36 -26 -24 L-25 14Z", fill("gold"), 3) + line("M-34 -26 Q0 -46 34 -26", "#b57c28", 4)
              + path("M-3.5 -65 H3.5 L5 -34 L0 -28 L-5 -34Z", fill("cream"), 2) + line("M-26 -44 Q-20 -56 -9 -59", "#fff", 3.4, ' opacity=".75"'))
    return (SHADOW + cape("red", beat * 4, lift) + legs + skirt + neck("tan") + plate + belt("leather", -6)
            + moved(sword, 0, 110) + arm("red", "tan", (-46, 72), (-50, 104), (-7, 98)) + arm("red", "tan", (46, 72), (50, 104), (7, 104)) + shoulders
            + moved(face("tan", "#4a2c16", "black", beard=54) + helmet, 0, -lift))


def gift_officer(beat):
    lift = beat * 1.5
    hop = max(0, beat) * 6
    box = path("M-26 0 H26 V34 H-26Z", fill("red")) + path("M-6 0 H6 V34 H-6Z", fill("gold"), 2)
    lid = path("M-30 -10 H30 V2 H-30Z", fill("red")) + path("M-7 -10 H7 V2 H-7Z", fill("gold"), 2) + mirrored(path("M0 -11 Q8 -28 20 -22 Q24 -12 0 -11Z", fill("gold"), 2.4))
    star = "M0 -9 L2.4 -2.4 L9 0 L2.4 2.4 L0 9 L-2.4 2.4 L-9 0 L-2.4 -2.4Z"
    stars = "".join(f'<g opacity="{max(0, strength):.2f}">{moved(path(star, fill("cream"), 1.6), x, y, 0, size)}</g>' for x, y, size, strength in ((-34, 72, 1.1, beat), (36, 66, 0.9, -beat), (38, 96, 0.7, beat)))
    return (SHADOW + moved(long_hair("ginger", beat * 2), 0, -lift) + robe("teal", "cream", lift, -4) + neck("fair") + belt("gold", -4)
            + moved(box, 0, 104 - lift) + moved(lid, 0, 104 - lift - hop, hop * 0.9)
            + arm("teal", "fair", (-38, 62), (-56, 108), (-26, 130 - lift)) + arm("teal", "fair", (38, 62), (56, 108), (26, 130 - lift)) + stars
            + moved(face("fair", "#3f7a2c", "ginger", lady=True) + parted_hair("ginger") + tiara(), 0, -lift, -beat * 1.5))


def steward(beat):
    lift = beat * 1.5
    hat = path("M-40 -28 Q-46 -58 -10 -66 Q36 -72 42 -40 Q42 -30 36 -26 Q0 -42 -40 -28Z", fill("leather"), 3) + path("M-37 -22 Q0 -40 37 -22 V-31 Q0 -49 -37 -31Z", fill("green"), 2.4)
    feather = path(f"M26 -40 Q{40 + beat * 3:.1f} -66 {54 + beat * 4:.1f} -84 Q{58 + beat * 3:.1f} -58 32 -38Z", fill("cream"), 2.2)
    key = dot(0, 12, 5.5, 'fill="none"', 7.5) + f'<circle cx="0" cy="12" r="5.5" fill="none" stroke="#e6b049" stroke-width="3.4"/>' + rimmed_line("M0 19 V38 M0 32 H6 M0 37 H6", "#e6b049", 2.6)
    keys = moved(key, 0, 0, 14 + beat * 9) + moved(key, 0, 0, -12 + beat * 12) + f'<circle cx="0" cy="2" r="7" fill="none" stroke="{INK}" stroke-width="6.5"/><circle cx="0" cy="2" r="7" fill="none" stroke="#c9d2da" stroke-width="2.6"/>'
    book = path("M-18 -24 H18 V24 H-18Z", fill("red"), 3) + path("M-13 -24 V24", 'fill="none"', 2) + path("M-2 -9 H12 V5 H-2Z", fill("gold"), 2) + line("M-18 24 H18", RAMPS["cream"][0], 3)
    apron = path("M-30 72 H30 L36 160 Q0 172 -36 160Z", fill("cream")) + line("M-30 74 L-20 48 M30 74 L20 48", INK, 7) + line("M-30 74 L-20 48 M30 74 L20 48", RAMPS["cream"][1], 3.4)
    return (SHADOW + robe("green", "leather", lift, 6) + apron + neck("fair") + belt("leather", 4)
            + arm("green", "fair", (-44, 62), (-64, 100), (-46, 122)) + moved(keys, -46, 128)
            + moved(book, 36, 100 - lift, -10) + arm("green", "fair", (46, 62), (66, 106), (36, 120 - lift))
            + moved(face("fair", "#5f3d1c", "brown", beard=42) + short_hair("brown") + feather + hat, 0, -lift, beat * 1.5))


def envoy(beat):
    lift = beat * 1.4
    wave = beat * 5
    banner = path(f"M-19 0 H19 L{19 + wave:.1f} 44 L{wave:.1f} 58 L{-19 + wave:.1f} 44Z", fill("blue")) + moved(path("M0 -11 L9 -7 Q9 8 0 13 Q-9 8 -9 -7Z", fill("gold"), 2.2), wave * 0.4, 21)
    pole = rimmed_line("M0 -136 V136", RAMPS["leather"][1], 5) + rimmed_line("M-21 -117 H21", RAMPS["gold"][1], 4) + path("M0 -148 L6 -137 L0 -128 L-6 -137Z", fill("gold"), 2.2)
    bun = dot(0, -60, 13, fill("black"), 3)
    hair = path("M-33 -8 Q-40 -59 0 -60 Q40 -59 33 -8 Q29 -24 22 -35 Q8 -42 0 -47 Q-8 -42 -22 -35 Q-29 -24 -33 -8Z", fill("black")) + SHINE
    treaty = path("M-22 -7 H22 V7 H-22Z", fill("cream")) + path("M-4 -7 H4 V7 H-4Z", fill("red"), 2)
    return (SHADOW + cape("gold", beat * 3, lift) + robe("blue", "cream", lift, -4) + neck("dark") + belt("gold", -4)
            + moved(pole, -66, 54) + moved(banner, -66, -62) + arm("blue", "dark", (-38, 62), (-64, 98), (-66, 84))
            + moved(treaty, 26, 112 - lift, -24) + arm("blue", "dark", (38, 62), (58, 106), (30, 120 - lift))
            + moved(bun + face("dark", "#4a2c16", "black", lady=True) + hair + tiara(), 0, -lift, beat * 1.2))


def scout(beat):
    lift = beat * 1.5
    hood = path("M-46 44 Q-52 -72 0 -74 Q52 -72 46 44 L33 30 Q42 -44 0 -48 Q-42 -44 -33 30Z", fill("green"), 3) + line("M-35 -36 Q-26 -62 0 -65", "#fff", 2.6, ' opacity=".35"')
    legs = mirrored(path("M5 140 H28 V166 H5Z", fill("brown")) + path("M4 160 H30 L29 182 Q37 185 37 193 H4Z", fill("leather")))
    tunic = path(f"M-20 {40 - lift:.1f} Q-42 44 -42 76 L-44 150 L-30 146 L-15 154 L0 146 L15 154 L30 146 L44 150 L42 76 Q42 44 20 {40 - lift:.1f} Q0 56 -20 {40 - lift:.1f}Z", fill("leather"), 3)
    strap = "M-34 54 L36 110"
    quiver = moved(path("M-9 0 H9 L7 44 H-7Z", fill("leather")) + "".join(rimmed_line(f"M{x} -2 V-16", "#f0dfb4", 2.4) + path(f"M{x - 4} -24 L{x} -28 L{x + 4} -24 L{x} -12Z", fill("red"), 1.6) for x in (-5, 5)), 48, 52, 24)
    up = beat * 16
    wing = path(f"M-4 2 Q8 {-14 - up:.1f} 32 {-10 - up:.1f} Q24 {-2 - up / 2:.1f} 24 2 Q14 {4 - up / 4:.1f} 10 8Z", fill("white"), 2.4)
    bird = (path("M-26 4 L-40 12 L-24 14Z", fill("white"), 2.4) + path("M-28 8 Q-20 -8 0 -6 Q8 -16 18 -12 Q26 -8 22 0 Q16 18 -6 18 Q-22 18 -28 8Z", fill("cream")) + path("M23 -7 L33 -3 L23 0Z", fill("gold"), 2)
            + dot(16, -5, 1.8, f'fill="{INK}"', 0.5) + moved(wing, -4, 4, -125, 0.9) + line("M-4 18 V23 M3 18 V23", "#c98428", 2.6))
    letter = path("M-15 -10 H15 V10 H-15Z", fill("cream"), 2.6) + line("M-15 -10 L0 2 L15 -10", INK, 2) + dot(0, 3, 4, fill("red"), 1.8)
    return (SHADOW + cape("green", beat * 3, lift) + quiver + legs + tunic + line(strap, INK, 10) + line(strap, RAMPS["gold"][1], 5.5) + neck("tan") + belt("green", -2)
            + moved(letter, 26, 108 - lift, -8 + beat * 6, 1.15) + arm("green", "tan", (38, 62), (62, 104), (36, 122 - lift)) + arm("green", "tan", (-38, 64), (-64, 104), (-56, 82 - lift))
            + moved(face("tan", "#5f3d1c", "brown") + short_hair("brown") + hood, 0, -lift)
            + moved(bird, -56, 52 - lift, 0, 0.85))


# The room beside and below the figure, and how high the head reaches.
GLOWS = {"cx": (0, 0, -72), "jj": (10, 20, -76), "lg": (3, 6, -60), "sz": (0, 0, -66), "ch": (0, 0, -72)}
FIGURES = {"zhg": lord, "cx": prime_minister, "jj": general, "lg": gift_officer, "zg": steward, "sz": envoy, "ch": scout}


# --- files

def picture(width, height, ramps, shapes):
    stops = "".join(f'<linearGradient id="{name}" x1="10%" y1="0%" x2="90%" y2="100%">' + "".join(
        f'<stop offset="{at}" stop-color="{colour}"/>' for at, colour in zip((0, 0.5, 1), RAMPS[name])) + "</linearGradient>\n" for name in ramps)
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">\n<defs>\n{stops}</defs>\n'
            f'<g stroke="{INK}" stroke-linecap="round" stroke-linejoin="round">\n{shapes}</g>\n</svg>\n')


def glow(code):
    """As large as the figure and the room that the screen leaves around it."""
    left, below, top = GLOWS[code]
    d = f"M-52 174 Q-60 130 -56 76 Q-50 44 -38 20 Q-44 {top} 0 {top} Q44 {top} 38 20 Q50 44 56 76 Q60 130 52 174 Q0 184 -52 174Z"
    aura = "".join(line(d, "#ffd75a", width, ' opacity=".12"') for width in range(8, 60, 5))
    (RES / f"effect/outlight/{code}.svg").write_text(picture(
        WIDTH + 2 * left, HEIGHT + 2 * below, (), moved(aura, HEAD[0] + left, HEAD[1] + below, 0, SCALE) + "\n"))


def sheet(code, draw):
    frames = "".join(moved(draw(math.sin(2 * math.pi * (i + 0.25) / FRAMES)), i * WIDTH + HEAD[0], HEAD[1], 0, SCALE) + "\n" for i in range(FRAMES))
    used = [name for name in RAMPS if f"#{name})" in frames]
    folder = RES / "animation/fudi"
    folder.mkdir(exist_ok=True)
    (folder / f"{code}.svg").write_text(picture(FRAMES * WIDTH, HEIGHT, used, frames))
    (folder / f"{code}.json").write_text(json.dumps({"image": f"{code}.svg", "frame": [WIDTH, HEIGHT], "columns": FRAMES,
                                                     "names": f"animation/fudi/{code}/%d.png", "count": FRAMES}) + "\n")


if __name__ == "__main__":
    for figure in FIGURES.items():
        sheet(*figure)
    for code in GLOWS:
        glow(code)
