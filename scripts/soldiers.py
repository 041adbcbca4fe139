#!/usr/bin/env python3
"""Draws the soldiers of the battle's replay: for each kind, movement and side a sheet below res/ui/animation/battle/.

Side 1 comes down the screen and shows its faces, side 2 goes up. All shapes are given from the point between the feet,
x to the right and y down; what a man does with his hands is mirrored when he shows his back. data/battleArmy.tab names
the sheets and says how many frames of them to play, and how fast.
"""
import json
import math
import pathlib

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


def rimmed(colour, width=1.2):
    return f'fill="{colour}" stroke="{darker(colour)}" stroke-width="{width}"'


def path(points, look):
    """`points`: commands of a path between lists of numbers."""
    words = [part if isinstance(part, str) else number(part) for part in points]
    return f'<path d="{" ".join(words)}" {look}/>'


def line(colour, width, *points):
    """A limb or a pole, with its dark rim."""
    d = "M" + " ".join(f"{number(x)},{number(y)}" for x, y in points)
    return "".join(f'<path d="{d}" fill="none" stroke="{c}" stroke-width="{number(w)}"/>'
                   for c, w in ((darker(colour), width + 1.8), (colour, width)))


def oval(x, y, across, up, look):
    return f'<ellipse cx="{number(x)}" cy="{number(y)}" rx="{number(across)}" ry="{number(up)}" {look}/>'


def shadow(across):
    return oval(2, 0, across, across * 0.4, 'fill="#2a1a2e" opacity="0.28"')


def moved(shapes, x=0, y=0, turn=0, flat=1, opacity=1):
    how = f"translate({number(x)} {number(y)})" + (f" rotate({number(turn)})" if turn else "") + (f" scale(1 {number(flat)})" if flat != 1 else "")
    return f'<g transform="{how}"' + (f' opacity="{number(opacity)}"' if opacity != 1 else "") + f">{shapes}</g>"


# --- men on foot

def trunk(cloth, side):
    """Body, belt and head; the feet stand at 0, the head's middle is at -27."""
    body = path(["M", -5.5, -19, "q", 0, -3, 3, -4, "h", 5, "q", 3, 1, 3, 4, "l", 1.5, 10, "q", -7, 3, -14, 0, "z"], rimmed(cloth))
    body += line("#6a4320", 0.8, (-4.6, -12), (4.6, -12)) + oval(0, -27, 5.6, 5.8, rimmed(SKIN))
    return body + (oval(-1.8, -26.4, 0.8, 1.1, 'fill="#3a2418"') + oval(1.8, -26.4, 0.8, 1.1, 'fill="#3a2418"') if side == FACES else "")


def legs(stride):
    return line(BOOTS, 3.2, (-2.6, -12), (-2.6, min(0, stride) - 0.5)) + line(BOOTS, 3.2, (2.6, -12), (2.6, min(0, -stride) - 0.5))


def helmet(plume, side):
    brow = 3 if side == FACES else -2
    return (path(["M", -6.2, -27.5 + (3 if side == BACKS else 0), "q", -1, -8.5, 6.2, -8.5, "q", 7.2, 0, 6.2, 8.5, "q", -6, -brow, -12.4, 0, "z"], rimmed(STEEL))
            + path(["M", -1.5, -35, "q", -2, -6, 3, -6, "q", 2, 3, 0, 6, "z"], rimmed(plume, 0.8)))


def sword(hand, tip, cloth, mirror):
    (hx, hy), (tx, ty) = hand, tip
    length = math.hypot(tx - hx, ty - hy)
    across = (ty - hy) / length * 3.2, -(tx - hx) / length * 3.2
    return (line(cloth, 2.8, (5 * mirror, -18), (hx * mirror, hy)) + line(WHITE, 1.8, (hx * mirror, hy), (tx * mirror, ty))
            + line(GOLD, 1, ((hx - across[0]) * mirror, hy - across[1]), ((hx + across[0]) * mirror, hy + across[1])))


def infantry(side, movement, share):
    cloth, plume = INFANTRY[side]
    facing, mirror = (1, 1) if side == FACES else (-1, -1)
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
        hand, tip = [((9, -15), (11, -31)), ((9, -22), (13, -37)), ((7, -25), (-2, -38)), *blow, ((8, -13), (10, -28))][round(share * 6)]
        lunge = (0, -1, -2, 4, 4, 1)[round(share * 6)]
        if lunge == 4:
            x, y = tip[0] * mirror, tip[1]
            edge = (14, -28, 18, -4) if side == FACES else (17, -18, 17, -36)
            sweep = (f'<path d="M{number(edge[0] * mirror)},{edge[1]} Q{number(edge[2] * mirror)},{edge[3]} {number(x)},{number(y)}" '
                     'fill="none" stroke="#fff" stroke-width="2.2" opacity="0.75"/>')
    weapon = sword(hand, tip, cloth, mirror)
    shield = path(["M", -11 * mirror - 4, -19, "h", 8, "q", 0, 8, -4, 10, "q", -4, -2, -4, -10, "z"], rimmed(plume).replace(darker(plume), GOLD))
    man = legs(stride) + trunk(cloth, side) + helmet(plume, side)
    held = sweep + weapon + shield
    return shadow(9) + moved(man + held if side == FACES else held + man, 0, lunge * facing - lift)


def archer(side, movement, share):
    cloth, hood = ARCHER[side]
    facing, mirror = (1, 1) if side == FACES else (-1, -1)
    stride, lift, bow = 0, 0, ""
    if movement == "attack":
        # The bow lies across his aim, the arrow along it.
        pull, flight = [(0, 0), (3, 0), (6, 0), (0, 4), (0, None), (0, None)][round(share * 6)]
        y = -11 if side == FACES else -31
        string = y - facing * (pull + 3)
        bow = (f'<path d="M-12,{number(y - 3 * facing)} Q0,{number(y + 9 * facing)} 12,{number(y - 3 * facing)}" fill="none" stroke="#4c3018" stroke-width="3.6"/>'
               f'<path d="M-12,{number(y - 3 * facing)} Q0,{number(y + 9 * facing)} 12,{number(y - 3 * facing)}" fill="none" stroke="{WOOD}" stroke-width="2"/>'
               f'<path d="M-12,{number(y - 3 * facing)} L0,{number(string)} L12,{number(y - 3 * facing)}" fill="none" stroke="{ROPE}" stroke-width="0.9"/>')
        bow += line(cloth, 2.6, (-5, -18), (0, string)) + line(cloth, 2.6, (5, -18), (1, y + 2 * facing))
        if flight is not None:
            start = string + flight * facing
            bow += line("#e0c690", 1, (0, start), (0, start + 13 * facing)) + line(STEEL, 1.6, (0, start + 12 * facing), (0, start + 13.5 * facing))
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
        bow += f'<path d="M{number(x - 0.6 * mirror)},{number(y - 11)} v22" fill="none" stroke="{ROPE}" stroke-width="0.9"/>'
    cap = path(["M", -6.4, -27 + (3 if side == BACKS else 0), "q", -1, -9, 6.4, -9, "q", 7.4, 0, 6.4, 9, "q", -6, -2 if side == FACES else 2, -12.8, 0, "z"], rimmed(hood))
    quiver = line(WOOD_DARK, 3, (-3, -12), (3, -21)) + line(ROPE, 1.4, (3.4, -22), (4.4, -24)) if side == BACKS else ""
    man = legs(stride) + trunk(cloth, side) + quiver + cap
    return shadow(9) + moved(man + bow if side == FACES else bow + man, 0, -lift)


# --- riders, engines and traps

def cavalry(side, movement, share):
    cloth, plume = INFANTRY[side]
    horse, facing, mirror = HORSE[side], (1 if side == FACES else -1), (1 if side == FACES else -1)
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
    pole = line(WOOD, 1.8, (x * mirror, y), (tx * mirror, ty)) + path(
        ["M", tx * mirror - 2.4, ty, "L", tx * mirror, ty + (7 if ty > y else -7), "L", tx * mirror + 2.4, ty, "z"], rimmed(WHITE, 1))
    arm = line(cloth, 3, (6 * mirror, -44), (11.5 * mirror, -38))
    dark = darker(horse, 0.75)
    far, near = (line(dark, 3.4, (-4.6 * s, -20), (-4.6 * s, -6 + min(0, -s * stride))) for s in (-1, 1)), (
        line(horse, 3.8, (6 * s, -18), (6 * s, -1 + min(0, s * stride))) for s in (-1, 1))
    barrel = "".join(far) + "".join(near) + oval(0, -22, 10, 11.5, rimmed(horse))
    cover = path(["M", -10.5, -31, "q", 10.5, -6, 21, 0, "l", 1.5, 13, "q", -4, 2.5, -6, 0, "l", -2, -8, "h", -8, "l", -2, 8, "q", -2, 2.5, -6, 0, "z"], rimmed(cloth).replace(darker(cloth), GOLD))
    rider = moved(trunk(cloth, side) + helmet(plume, side), 0, -24)
    feet = line(BOOTS, 3, (-8.5, -32), (-11, -22)) + line(BOOTS, 3, (8.5, -32), (11, -22))
    if side == FACES:
        head = (path(["M", -4.5, -36, "l", -0.5, -5, "l", 3.5, 3, "h", 3, "l", 3.5, -3, "l", -0.5, 5, "q", 1, 8, -1.5, 15, "q", -3, 3, -6, 0, "q", -2.5, -7, -1.5, -15, "z"], rimmed(horse))
                + path(["M", -1, -35, "h", 2, "l", 0.6, 11, "h", -3.2, "z"], f'fill="{WHITE}" opacity="0.85"')
                + oval(-3.2, -32, 0.8, 1.1, 'fill="#1d1210"') + oval(3.2, -32, 0.8, 1.1, 'fill="#1d1210"'))
        shapes = barrel + cover + feet + rider + moved(head, 0, 2 + lift * 0.4) + pole + arm
    else:
        tail = path(["M", -2, -27, "q", 2, -3, 4, 0, "q", 3, 10, 0.5, 19, "q", -2.5, 2, -5, 0, "q", -2.5, -9, 0.5, -19, "z"], rimmed(darker(horse, 0.6)))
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
        bucket = [lying, (0, lying[1] + (3 if side == BACKS else -1)), (0, -58), (0, -66), (0, -62), (0, -40 if side == BACKS else -56)][step]
        stone, shake = step < 3, (0, 0, 1.5, 2, 1, 0)[step]

    def wheel(x, y, size):
        turn = 2 * math.pi * share if movement == "walk" else 0.6
        rim = oval(x, y, size * 0.5, size, rimmed(WOOD_DARK, 1.6)) + oval(x, y, size * 0.2, size * 0.4, rimmed(WOOD_LIGHT, 1))
        return rim + oval(x + size * 0.3 * math.sin(turn), y + size * 0.66 * math.cos(turn), 1, 1.4, f'fill="{GOLD}"')

    frame = wheel(-24, -20, 8) + wheel(24, -20, 8) + line(WOOD, 4, (-21, -22), (21, -22))
    frame += line(WOOD, 4.5, (-19, -22), (-23, -7)) + line(WOOD, 4.5, (19, -22), (23, -7))
    arm = line(WOOD_LIGHT, 4, (0, -20), bucket) + oval(*bucket, 6.5, 4.5, rimmed(WOOD_DARK)) + (
        oval(bucket[0], bucket[1] - 3, 5, 4.8, rimmed("#9b948c")) if stone else "")
    posts = line(WOOD, 4.5, (-19, -14), (-14, -50)) + line(WOOD, 4.5, (19, -14), (14, -50)) + line(WOOD_LIGHT, 4.5, (-16, -48), (16, -48))
    posts += path(["M", -13, -46, "h", 26, "v", 9, "l", -6.5, 4, "l", -6.5, -4, "l", -6.5, 4, "l", -6.5, -4, "z"], rimmed(cloth).replace(darker(cloth), GOLD))
    front = line(WOOD, 4.5, (-23, -7), (23, -7)) + wheel(-27, -8, 9) + wheel(27, -8, 9)
    high = movement == "attack" and round(share * 6) in (2, 3, 4)
    behind = side == FACES and not high
    return shadow(31) + moved(frame + (arm + posts if behind else posts + arm) + front, 0, -shake)


def trap(side, movement, share):
    thrust = (0, -3, 7, 4)[round(share * 4)] if movement == "attack" else 0
    stakes = ""
    for x in (-16, -8, 0, 8, 16):
        stakes += line(WOOD, 3, (x * 0.9, -20), (x, -3 + thrust)) + path(
            ["M", x - 2.6, -4 + thrust, "L", x + 0.4, 5 + thrust, "L", x + 2.6, -4 + thrust, "z"], rimmed(STEEL, 1))
    log = line(WOOD_DARK, 6, (-21, -13), (21, -13)) + "".join(line(ROPE, 1.2, (x, -16.5), (x, -9.5)) for x in (-12, -4, 4, 12))
    glint = '<path d="M-18,8 Q0,16 18,8" fill="none" stroke="#fff" stroke-width="2" opacity="0.7"/>' if thrust > 5 else ""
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
    dust = "".join(oval(x * across, -5 - 6 * share + abs(x) * 4, across * 0.4 * share + 3, 6 * share + 2,
                        f'fill="{DUST}" opacity="{number(0.8 * math.sin(math.pi * share) + 0.05)}"') for x in (-0.8, -0.3, 0.3, 0.8))
    return shadow(across) + moved(figure, 0, 0, 5 * share, 1 - 0.62 * share) + dust


KINDS = {                                                       # how to draw it, how it goes down, and the frame with the feet's place
    "infantry": (infantry, lambda *a: falls(*a, 36), (64, 64), (32, 50)),
    "archer": (archer, lambda *a: falls(*a, 36), (64, 66), (32, 53)),
    "cavalry": (cavalry, lambda *a: falls(*a, 58), (88, 104), (44, 82)),
    "stoneThrower": (stone_thrower, lambda *a: collapses(*a, 31), (84, 92), (42, 78)),
    "trap": (trap, lambda *a: collapses(*a, 22), (60, 48), (30, 28)),
}
FRAMES = {"walk": 8, "stand": 4, "attack": 6, "dead": 6, "cheer": 4}
OTHERS = {("stoneThrower", "stand"): 1, ("stoneThrower", "cheer"): 0,
          ("trap", "walk"): 0, ("trap", "stand"): 1, ("trap", "attack"): 4, ("trap", "dead"): 4, ("trap", "cheer"): 0}


def sheet(kind, movement, side, count):
    draw, fall, (width, height), (x, y) = KINDS[kind]
    frames = ""
    for i in range(count):
        shapes = fall(draw, side, i / (count - 1)) if movement == "dead" else draw(side, movement, i / count)
        frames += moved(shapes, i * width + x, y) + "\n"
    name = f"{kind}_{movement}{side}"
    (FOLDER / f"{name}.svg").write_text(
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{count * width}" height="{height}" viewBox="0 0 {count * width} {height}">\n'
        f'<g stroke-linecap="round" stroke-linejoin="round">\n{frames}</g>\n</svg>\n')
    (FOLDER / f"{name}.json").write_text(json.dumps(
        {"image": f"{name}.svg", "frame": [width, height], "columns": count, "names": f"animation/battle/{name}/%d.png", "count": count}) + "\n")


def main():
    for kind in KINDS:
        for movement, usual in FRAMES.items():
            for side in (FACES,) if kind == "trap" else (FACES, BACKS):
                if count := OTHERS.get((kind, movement), usual):
                    sheet(kind, movement, side, count)


if __name__ == "__main__":
    main()
