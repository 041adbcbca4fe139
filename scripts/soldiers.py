#!/usr/bin/env python3
"""Draws the soldiers of the battle's replay: for each kind, movement and side a sheet below res/ui/animation/battle/.

Side 1 comes down the screen and shows its faces, side 2 goes up. All shapes are given from the point between the feet,
x to the right and y down; what a man does with his hands is mirrored when he shows his back. data/battleArmy.tab names
the sheets and says how many frames of them to play, and how fast.
"""
import json
import math
import pathlib
import re

FOLDER = pathlib.Path(__file__).parent.parent / "res/ui/animation/battle"
FACES, BACKS = 1, 2
WOOD, WOOD_LIGHT, WOOD_DARK, STEEL, SKIN, ROPE = "#a8703a", "#cf9c5e", "#6b4526", "#b9c0c9", "#f0c49a", "#f6f0e0"
BOOTS, GOLD, WHITE, DUST = "#5a3f2c", "#f2c14e", "#eef2f6", "#d8c49a"

# cloth, shield and plume, horse
INFANTRY = {BACKS: ("#b5423a", "#d8402f"), FACES: ("#5b4c93", "#8f6fd6")}
ARCHER = {BACKS: ("#55863f", "#4f8a3a"), FACES: ("#a2763a", "#8a5f2a")}
HORSE = {BACKS: "#8a5a34", FACES: "#aaa3b3"}


# --- shapes

def number(value):
    return f"{value:.1f}".rstrip("0").rstrip(".").replace("-0.", "-.") or "0"


def darker(colour, share=0.55):
    return "#" + "".join(f"{round(int(colour[i:i + 2], 16) * share):02x}" for i in (1, 3, 5))


def rimmed(colour, width=1.2, rim=None):
    return f'fill="{colour}" stroke="{rim or darker(colour)}" stroke-width="{width}"'


def path(commands, look):
    short = re.sub(r"-?\d+\.\d+", lambda found: number(float(found[0])), commands)
    return f'<path d="{short}" {look}/>'


def line(colour, width, *points):
    """A limb or a pole, with its dark rim."""
    d = "M" + " ".join(f"{number(x)},{number(y)}" for x, y in points)
    return "".join(f'<path d="{d}" fill="none" stroke="{c}" stroke-width="{number(w)}"/>'
                   for c, w in ((darker(colour), width + 1.8), (colour, width)))


def stroke(d, colour, width, opacity=1):
    return path(d, f'fill="none" stroke="{colour}" stroke-width="{width}"' + (f' opacity="{opacity}"' if opacity != 1 else ""))


def oval(x, y, across, up, look):
    return f'<ellipse cx="{number(x)}" cy="{number(y)}" rx="{number(across)}" ry="{number(up)}" {look}/>'


def shadow(across):
    return oval(2, 0, across, across * 0.4, 'fill="#2a1a2e" opacity="0.28"')


def moved(shapes, x=0, y=0, turn=0, flat=1, opacity=1):
    how = f"translate({number(x)} {number(y)})"
    if turn:
        how += f" rotate({number(turn)})"
    if flat != 1:
        how += f" scale(1 {number(flat)})"
    return f'<g transform="{how}"' + (f' opacity="{number(opacity)}"' if opacity != 1 else "") + f">{shapes}</g>"


# --- men on foot

def trunk(cloth, side):
    """Body, belt and head; the feet stand at 0, the head's middle is at -27."""
    body = path("M-5.5 -19q0 -3 3 -4h5q3 1 3 4l1.5 10q-7 3 -14 0z", rimmed(cloth))
    body += line("#6a4320", 0.8, (-4.6, -12), (4.6, -12)) + oval(0, -27, 5.6, 5.8, rimmed(SKIN))
    eyes = "".join(oval(x, -26.4, 0.8, 1.1, 'fill="#3a2418"') for x in (-1.8, 1.8))
    return body + (eyes if side == FACES else "")


def legs(stride):
    return "".join(line(BOOTS, 3.2, (x, -12), (x, min(0, step) - 0.5)) for x, step in ((-2.6, stride), (2.6, -stride)))


def helmet(plume, side):
    y, brow = (-27.5, -3) if side == FACES else (-24.5, 2)
    return (path(f"M-6.2 {y}q-1 -8.5 6.2 -8.5q7.2 0 6.2 8.5q-6 {brow} -12.4 0z", rimmed(STEEL))
            + path("M-1.5 -35q-2 -6 3 -6q2 3 0 6z", rimmed(plume, 0.8)))


def sword(hand, tip, cloth, mirror):
    (hx, hy), (tx, ty) = hand, tip
    length = math.hypot(tx - hx, ty - hy)
    across = (ty - hy) / length * 3.2, -(tx - hx) / length * 3.2
    return (line(cloth, 2.8, (5 * mirror, -18), (hx * mirror, hy)) + line(WHITE, 1.8, (hx * mirror, hy), (tx * mirror, ty))
            + line(GOLD, 1, ((hx - across[0]) * mirror, hy - across[1]), ((hx + across[0]) * mirror, hy + across[1])))


def infantry(side, movement, share):
    cloth, plume = INFANTRY[side]
    facing = mirror = 1 if side == FACES else -1
    hand, tip, stride, lift, lunge, sweep = (9, -15), (11, -31), 0, 0, 0, ""
    if movement == "walk":
        stride, lift = 4.5 * math.sin(2 * math.pi * share), 1.2 * abs(math.cos(2 * math.pi * share))
    elif movement == "stand":
        lift = 0.5 - 0.5 * math.cos(2 * math.pi * share)
    elif movement == "cheer":
        lift = 5 * math.sin(math.pi * share)
        hand, tip = (9, -24), (9 + 4 * math.sin(2 * math.pi * share), -39)
    elif movement == "attack":
        # The blow lands before him: below, or above his head.
        blow = [((6, -10), (7, 5)), ((3, -9), (-9, 2))] if side == FACES else [((6, -25), (9, -40)), ((3, -25), (-8, -38))]
        swing = [((9, -15), (11, -31)), ((9, -22), (13, -37)), ((7, -25), (-2, -38)), *blow, ((8, -13), (10, -28))]
        hand, tip = swing[round(share * 6)]
        lunge = (0, -1, -2, 4, 4, 1)[round(share * 6)]
        if lunge == 4:
            way = "M14 -28Q18 -4" if side == FACES else "M-17 -18Q-17 -36"
            sweep = stroke(f"{way} {tip[0] * mirror} {tip[1]}", "#fff", 2.2, 0.75)
    weapon = sword(hand, tip, cloth, mirror)
    shield = path(f"M{-11 * mirror - 4} -19h8q0 8 -4 10q-4 -2 -4 -10z", rimmed(plume, rim=GOLD))
    man = legs(stride) + trunk(cloth, side) + helmet(plume, side)
    held = sweep + weapon + shield
    return shadow(9) + moved(man + held if side == FACES else held + man, 0, lunge * facing - lift)


def archer(side, movement, share):
    cloth, hood = ARCHER[side]
    facing = mirror = 1 if side == FACES else -1
    stride, lift, bow = 0, 0, ""
    if movement == "attack":
        # The bow lies across his aim, the arrow along it.
        pull, flight = [(0, 0), (3, 0), (6, 0), (0, 4), (0, None), (0, None)][round(share * 6)]
        y = -11 if side == FACES else -31
        string = y - facing * (pull + 3)
        end = y - 3 * facing
        bend = f"M-12 {end}Q0 {y + 9 * facing} 12 {end}"
        bow = stroke(bend, darker(WOOD), 3.6) + stroke(bend, WOOD, 2) + stroke(f"M-12 {end}L0 {string}L12 {end}", ROPE, 0.9)
        bow += line(cloth, 2.6, (-5, -18), (0, string)) + line(cloth, 2.6, (5, -18), (1, y + 2 * facing))
        if flight is not None:
            start = string + flight * facing
            point = start + 13 * facing
            bow += line("#e0c690", 1, (0, start), (0, point)) + line(STEEL, 1.6, (0, point - facing), (0, point + 0.5 * facing))
    else:
        up = 0
        if movement == "walk":
            stride, lift = 4.5 * math.sin(2 * math.pi * share), 1.2 * abs(math.cos(2 * math.pi * share))
        elif movement == "stand":
            lift = 0.5 - 0.5 * math.cos(2 * math.pi * share)
        elif movement == "cheer":
            lift, up = 5 * math.sin(math.pi * share), 10
        x, y = 10 * mirror, -14 - up
        bow = line(cloth, 2.6, (5 * mirror, -18), (x, y))
        bow += line(WOOD, 1.6, *[(x + mirror * (3 - 0.03 * (step * 2.75) ** 2), y + step * 2.75) for step in range(-4, 5)])
        bow += stroke(f"M{x - 0.6 * mirror} {y - 11}v22", ROPE, 0.9)
    brim, brow = (-27, -2) if side == FACES else (-24, 2)
    cap = path(f"M-6.4 {brim}q-1 -9 6.4 -9q7.4 0 6.4 9q-6 {brow} -12.8 0z", rimmed(hood))
    quiver = line(WOOD_DARK, 3, (-3, -12), (3, -21)) + line(ROPE, 1.4, (3.4, -22), (4.4, -24)) if side == BACKS else ""
    man = legs(stride) + trunk(cloth, side) + quiver + cap
    return shadow(9) + moved(man + bow if side == FACES else bow + man, 0, -lift)


# --- riders, engines and traps

def cavalry(side, movement, share):
    cloth, plume = INFANTRY[side]
    horse = HORSE[side]
    facing = mirror = 1 if side == FACES else -1
    stride, lift, lunge, lance = 0, 0, 0, ((13, -20), (13, -66))
    if movement == "walk":
        stride, lift = 5 * math.sin(2 * math.pi * share), 2.5 * abs(math.sin(2 * math.pi * share))
    elif movement == "stand":
        lift = 0.6 - 0.6 * math.cos(2 * math.pi * share)
    elif movement == "cheer":
        lift, lance = 6 * math.sin(math.pi * share), ((13, -26), (13, -66))
    elif movement == "attack":
        lunge = [0, -2, -3, 6, 5, 2][round(share * 6)]
        thrust = [0, -3, -6, 8, 7, 3][round(share * 6)]
        lance = ((12, -46 + thrust), (9, -4 + thrust)) if side == FACES else ((13, -22 - thrust), (9, -59 - thrust))
    (x, y), (tx, ty) = lance
    pole = line(WOOD, 1.8, (x * mirror, y), (tx * mirror, ty))
    pole += path(f"M{tx * mirror - 2.4} {ty}l2.4 {7 if ty > y else -7}l2.4 {-7 if ty > y else 7}z", rimmed(WHITE, 1))
    arm = line(cloth, 3, (6 * mirror, -44), (11.5 * mirror, -38))
    dark = darker(horse, 0.75)
    far, near = (line(dark, 3.4, (-4.6 * s, -20), (-4.6 * s, -6 + min(0, -s * stride))) for s in (-1, 1)), (
        line(horse, 3.8, (6 * s, -18), (6 * s, -1 + min(0, s * stride))) for s in (-1, 1))
    barrel = "".join(far) + "".join(near) + oval(0, -22, 10, 11.5, rimmed(horse))
    cover = path("M-10.5 -31q10.5 -6 21 0l1.5 13q-4 2.5 -6 0l-2 -8h-8l-2 8q-2 2.5 -6 0z", rimmed(cloth, rim=GOLD))
    rider = moved(trunk(cloth, side) + helmet(plume, side), 0, -24)
    feet = line(BOOTS, 3, (-8.5, -32), (-11, -22)) + line(BOOTS, 3, (8.5, -32), (11, -22))
    if side == FACES:
        head = (path("M-4.5 -36l-.5 -5l3.5 3h3l3.5 -3l-.5 5q1 8 -1.5 15q-3 3 -6 0q-2.5 -7 -1.5 -15z", rimmed(horse))
                + path("M-1 -35h2l0.6 11h-3.2z", f'fill="{WHITE}" opacity="0.85"')
                + oval(-3.2, -32, 0.8, 1.1, 'fill="#1d1210"') + oval(3.2, -32, 0.8, 1.1, 'fill="#1d1210"'))
        shapes = barrel + cover + feet + rider + moved(head, 0, 2 + lift * 0.4) + pole + arm
    else:
        tail = path("M-2 -27q2 -3 4 0q3 10 0.5 19q-2.5 2 -5 0q-2.5 -9 0.5 -19z", rimmed(darker(horse, 0.6)))
        shapes = pole + arm + barrel + cover + feet + rider + tail
    return shadow(14) + moved(shapes, 0, lunge * facing - lift)


def stone_thrower(side, movement, share):
    """Its arm lies away from the enemy, and stands up when it throws."""
    cloth, plume = INFANTRY[side]
    lying = (0, -50) if side == FACES else (0, -14)
    bucket, stone, shake = lying, True, 0
    if movement == "walk":
        shake = 0.8 * abs(math.sin(2 * math.pi * share))
    elif movement == "attack":
        step = round(share * 6)
        strained, back = (-51, -56) if side == FACES else (-11, -40)
        bucket = (0, (lying[1], strained, -58, -66, -62, back)[step])
        stone, shake = step < 3, (0, 0, 1.5, 2, 1, 0)[step]

    def wheel(x, y, size):
        turn = 2 * math.pi * share if movement == "walk" else 0.6
        rim = oval(x, y, size * 0.5, size, rimmed(WOOD_DARK, 1.6)) + oval(x, y, size * 0.2, size * 0.4, rimmed(WOOD_LIGHT, 1))
        return rim + oval(x + size * 0.3 * math.sin(turn), y + size * 0.66 * math.cos(turn), 1, 1.4, f'fill="{GOLD}"')

    frame = wheel(-24, -20, 8) + wheel(24, -20, 8) + line(WOOD, 4, (-21, -22), (21, -22))
    frame += line(WOOD, 4.5, (-19, -22), (-23, -7)) + line(WOOD, 4.5, (19, -22), (23, -7))
    arm = line(WOOD_LIGHT, 4, (0, -20), bucket) + oval(*bucket, 6.5, 4.5, rimmed(WOOD_DARK)) + (
        oval(bucket[0], bucket[1] - 3, 5, 4.8, rimmed("#9b948c")) if stone else "")
    posts = line(WOOD, 4.5, (-19, -14), (-14, -50)) + line(WOOD, 4.5, (19, -14), (14, -50))
    posts += line(WOOD_LIGHT, 4.5, (-16, -48), (16, -48))
    posts += path("M-13 -46h26v9l-6.5 4l-6.5 -4l-6.5 4l-6.5 -4z", rimmed(cloth, rim=GOLD))
    front = line(WOOD, 4.5, (-23, -7), (23, -7)) + wheel(-27, -8, 9) + wheel(27, -8, 9)
    high = movement == "attack" and round(share * 6) in (2, 3, 4)
    behind = side == FACES and not high
    return shadow(31) + moved(frame + (arm + posts if behind else posts + arm) + front, 0, -shake)


def trap(side, movement, share):
    thrust = (0, -3, 7, 4)[round(share * 4)] if movement == "attack" else 0
    stakes = ""
    for x in (-16, -8, 0, 8, 16):
        stakes += line(WOOD, 3, (x * 0.9, -20), (x, -3 + thrust))
        stakes += path(f"M{x - 2.6} {-4 + thrust}l3 9l2.2 -9z", rimmed(STEEL, 1))
    log = line(WOOD_DARK, 6, (-21, -13), (21, -13)) + "".join(line(ROPE, 1.2, (x, -16.5), (x, -9.5)) for x in (-12, -4, 4, 12))
    glint = stroke("M-18 8Q0 16 18 8", "#fff", 2, 0.7) if thrust > 5 else ""
    return shadow(22) + stakes + log + glint


# --- how they fall

def falls(draw, side, share, height):
    """A man sinks to his side; at the end he lies across the frame's middle."""
    whole = draw(side, "stand", 0)
    figure = whole[whole.index("/>") + 2:]                      # without the shadow
    turn = 90 * min(1, share * 1.3) ** 1.6 * (1 if side == FACES else -1)
    sunk = turn / 90 * height / 2
    return shadow(9 + height / 7 * share) + moved(figure, -abs(sunk) if turn > 0 else abs(sunk), -4 * share, turn)


def collapses(draw, side, share, across):
    """Wood breaks down into a heap, in its own dust."""
    whole = draw(side, "stand", 0)
    figure = whole[whole.index("/>") + 2:]
    thin = f'fill="{DUST}" opacity="{number(0.8 * math.sin(math.pi * share) + 0.05)}"'
    dust = "".join(oval(x * across, -5 - 6 * share + abs(x) * 4, across * 0.4 * share + 3, 6 * share + 2, thin)
                   for x in (-0.8, -0.3, 0.3, 0.8))
    return shadow(across) + moved(figure, 0, 0, 5 * share, 1 - 0.62 * share) + dust


KINDS = {                               # how to draw it, how it goes down, the frame's size and the feet's place in it
    "infantry": (infantry, lambda *a: falls(*a, 36), (64, 64), (32, 50)),
    "archer": (archer, lambda *a: falls(*a, 36), (64, 66), (32, 53)),
    "cavalry": (cavalry, lambda *a: falls(*a, 58), (88, 104), (44, 82)),
    "stoneThrower": (stone_thrower, lambda *a: collapses(*a, 31), (84, 92), (42, 78)),
    "trap": (trap, lambda *a: collapses(*a, 22), (60, 48), (30, 28)),
}
FRAMES = {"walk": 8, "stand": 4, "attack": 6, "dead": 6, "cheer": 4}
OTHERS = {("stoneThrower", "walk"): 4, ("stoneThrower", "stand"): 1, ("stoneThrower", "cheer"): 0,
          ("trap", "walk"): 0, ("trap", "stand"): 1, ("trap", "attack"): 4, ("trap", "dead"): 4, ("trap", "cheer"): 0}


def sheet(kind, movement, side, count):
    draw, fall, (width, height), (x, y) = KINDS[kind]
    frames = ""
    for i in range(count):
        shapes = fall(draw, side, i / (count - 1)) if movement == "dead" else draw(side, movement, i / count)
        frames += moved(shapes, i * width + x, y) + "\n"
    name = f"{kind}_{movement}{side}"
    across = count * width
    (FOLDER / f"{name}.svg").write_text(
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{across}" height="{height}" viewBox="0 0 {across} {height}">\n'
        f'<g stroke-linecap="round" stroke-linejoin="round">\n{frames}</g>\n</svg>\n')
    (FOLDER / f"{name}.json").write_text(json.dumps({
        "image": f"{name}.svg", "frame": [width, height], "columns": count,
        "names": f"animation/battle/{name}/%d.png", "count": count}) + "\n")


def main():
    for kind in KINDS:
        for movement, usual in FRAMES.items():
            for side in (FACES,) if kind == "trap" else (FACES, BACKS):
                if count := OTHERS.get((kind, movement), usual):
                    sheet(kind, movement, side, count)


if __name__ == "__main__":
    main()
