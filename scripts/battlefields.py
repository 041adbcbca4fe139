#!/usr/bin/env python3
"""Draws the grounds of the battle's replay below res/ui/battleBg/, one for each group of the campaign.

The squads meet in the middle, so whatever stands high keeps to the edges, most of it above and below: a tall screen cuts
the sides off.
"""
import math
import pathlib
import random

from soldiers import darker, line, moved, oval, path, rimmed, stroke

FOLDER = pathlib.Path(__file__).parent.parent / "res/ui/battleBg"
WIDTH, HEIGHT = 640, 960


def lighter(colour, share=0.25):
    return "#" + "".join(f"{round(int(colour[i:i + 2], 16) * (1 - share) + 255 * share):02x}" for i in (1, 3, 5))


def shade(across):
    return oval(across * 0.25, 0, across, across * 0.35, 'fill="#20182a" opacity="0.25"')


def blob(dice, across, up, look, corners=7):
    """A soft closed shape around the origin."""
    points = []
    for i in range(corners):
        angle, reach = 2 * math.pi * i / corners, dice.uniform(0.75, 1.1)
        points.append((across * reach * math.cos(angle), up * reach * math.sin(angle)))
    ends = [((x + points[i - 1][0]) / 2, (y + points[i - 1][1]) / 2) for i, (x, y) in enumerate(points)]
    curve = "".join(f"Q{points[i - 1][0]} {points[i - 1][1]} {x} {y}" for i, (x, y) in enumerate(ends))
    return path(f"M{ends[-1][0]} {ends[-1][1]}{curve}z", look)


# --- what stands on them; the foot is at 0

def tree(dice, leaves):
    crown = "".join(oval(x, y, r, r * 0.86, rimmed(leaves, 2)) for x, y, r in ((-15, -36, 17), (15, -35, 17), (0, -48, 21)))
    fill = oval(0, -38, 20, 13, f'fill="{leaves}"')
    light = oval(-7, -54, 9, 6, f'fill="{lighter(leaves)}"') + oval(-18, -41, 6, 4, f'fill="{lighter(leaves)}"')
    return shade(26) + line("#7a5230", 8, (0, -2), (0, -24)) + crown + fill + light


def pine(dice, leaves):
    snow = lighter(leaves, 0.85)
    shapes = shade(20) + line("#6b4526", 6, (0, -1), (0, -12))
    for y, across in ((-10, 21), (-27, 17), (-43, 12)):
        shapes += path(f"M{-across} {y}Q0 {y + 7} {across} {y}L0 {y - 30}z", rimmed(leaves, 2))
        shapes += path(f"M{-across * 0.45} {y - 15}Q0 {y - 8} {across * 0.42} {y - 16}L0 {y - 29}z", f'fill="{snow}"')
    return shapes


def bare_tree(dice, bark):
    boughs = [((0, -2), (1, -30), (-2, -56)), ((0, -26), (-12, -38), (-15, -54)), ((0, -32), (13, -42), (19, -58)),
              ((12, -41), (23, -44))]
    return shade(16) + "".join(line(bark, 6 - 1.5 * i, *bough) for i, bough in enumerate(boughs))


def rock(dice, stone):
    body = path("M-24 -1L-20 -18L-6 -29L10 -25L23 -10L25 0Q0 7 -24 -1z", rimmed(stone, 2))
    return shade(26) + body + path("M-18 -17L-6 -27L8 -23L0 -14z", f'fill="{lighter(stone, 0.35)}"')


def bush(dice, leaves):
    rounds = "".join(oval(x, y, r, r * 0.88, rimmed(leaves, 1.8)) for x, y, r in ((-11, -9, 11), (11, -9, 11), (0, -13, 14)))
    return shade(18) + rounds + (
        oval(-4, -18, 6, 4, f'fill="{lighter(leaves)}"'))


def reeds(dice, green):
    return "".join(line(green, 1.8, (x, 0), (x * 1.5, -dice.uniform(18, 34))) for x in range(-9, 10, 4)) + "".join(
        line("#6b4526", 4, (x * 1.5, -24), (x * 1.7, -32)) for x in (-7, 1, 8))


def stump(dice, bark):
    glow = "".join(oval(x, -y, 1.6, 1.6, 'fill="#ff9a3c"') for x, y in ((-4, 6), (3, 11), (6, 4)))
    return shade(14) + path("M-11 0L-8 -22L-3 -17L1 -30L6 -18L9 -21L12 0Q0 5 -11 0z", rimmed(bark, 2)) + glow


def banner(dice, cloth):
    flag = path("M2 -68h26v32l-13 -8l-13 8z", rimmed(cloth, 2)) + oval(15, -57, 5, 5, 'fill="#f2c14e"')
    return shade(7) + line("#6b4526", 4, (0, 0), (0, -70)) + flag


def tent(dice, cloth):
    canvas = path("M-40 0Q-14 -26 0 -58Q14 -26 40 0Q0 10 -40 0z", rimmed(cloth, 2.4))
    entrance = path("M-9 4Q-3 -16 0 -40Q4 -16 10 4z", f'fill="{darker(cloth, 0.4)}"')
    return shade(40) + canvas + entrance + path("M-36 -4Q-13 -26 0 -56Q-8 -24 -20 2z", f'fill="{lighter(cloth)}" opacity="0.6"')


def palisade(dice, wood):
    stakes = "".join(path(f"M{x - 5} 0v-34l5 -10l5 10v34z", rimmed(wood, 1.8)) for x in range(-30, 31, 10))
    return shade(34) + stakes + line(darker(wood, 0.8), 3, (-34, -14), (34, -14))


def wall(dice, stone):
    shapes = shade(42)
    for row, y in enumerate((0, -11, -22)):
        for i in range(4 - row % 2):
            x = -40 + i * 20 + row % 2 * 10
            look = rimmed(lighter(stone, dice.uniform(0, 0.2)), 1.6)
            shapes += f'<rect x="{x}" y="{y - 11}" width="20" height="11" rx="3" {look}/>'
    return shapes


def tuft(dice, green):
    return "".join(stroke(f"M{x} 0q{x * 0.3} -5 {x * 0.8} {-dice.uniform(7, 12)}", green, 2) for x in (-4, 0, 4))


def flower(dice, colour):
    petals = "".join(oval(x, y, 2.6, 2.2, f'fill="{colour}"') for x, y in ((-3, 0), (3, 0), (0, -3), (0, 3)))
    return petals + oval(0, 0, 1.6, 1.4, 'fill="#fff0b0"')


def pebble(dice, stone):
    light = oval(-1.5, -1.2, 2.4, 1.2, f'fill="{lighter(stone, 0.4)}"')
    return oval(1, 1, 6, 3.4, 'fill="#20182a" opacity="0.25"') + oval(0, 0, 5.5, 3.6, f'fill="{stone}"') + light


def crack(dice, colour):
    points = [(0, 0)]
    for _ in range(4):
        points.append((points[-1][0] + dice.uniform(7, 15), points[-1][1] + dice.uniform(-7, 7)))
    way = "M" + "L".join(f"{x} {y}" for x, y in points)
    return stroke(way, "#2a1a1a", 5) + stroke(way, colour, 2)


def pool(dice, water):
    return blob(dice, 44, 17, f'fill="{darker(water, 0.6)}"') + moved(blob(dice, 40, 14, f'fill="{water}"'), 0, 2) + (
        stroke("M-20 -2h16M2 5h18", lighter(water, 0.5), 2, 0.7))


# Ground, trodden earth; high things at the edges, low ones everywhere: (drawing, colour, how many)
FIELDS = {
    "default": ("#86a04c", "#a59a5c",
          [],
          [(tuft, "#5f7f32", 34)]),
    101: ("#86a04c", "#a59a5c",
          [(tree, "#4f8338", 20), (bush, "#5d9140", 8), (rock, "#9a958a", 2)],
          [(tuft, "#5f7f32", 34), (flower, "#f6d7e2", 9), (flower, "#ffe27a", 8)]),
    102: ("#647f5a", "#7e7f56",
          [(pool, "#6d97a0", 14), (reeds, "#8aa854", 13), (bare_tree, "#7d6c5d", 9), (bush, "#4c7048", 6)],
          [(tuft, "#4a6640", 36), (flower, "#b9d3c0", 8)]),
    103: ("#9a9355", "#ab9763",
          [(rock, "#8d8578", 16), (bare_tree, "#5d4c44", 12), (bush, "#7d7a3c", 6)],
          [(tuft, "#77702f", 34), (pebble, "#a59c8c", 14)]),
    104: ("#dbe6ee", "#c3d0da",
          [(pine, "#4d7a6a", 22), (rock, "#9fb0c0", 8)],
          [(pebble, "#a9bac8", 14), (tuft, "#a5bccb", 22)]),
    105: ("#e2cf96", "#d3b97e",
          [(pool, "#79bcc4", 12), (rock, "#c3b49a", 9), (bush, "#8fa256", 7), (reeds, "#a9ab5e", 7)],
          [(pebble, "#fff3dc", 20), (tuft, "#b0a55c", 16)]),
    106: ("#7d7470", "#6c625e",
          [(stump, "#4a3f3c", 22), (rock, "#6a6264", 13)],
          [(crack, "#ff8a3a", 10), (pebble, "#5c5456", 20), (tuft, "#5f5653", 14)]),
    107: ("#8f9457", "#ab8a5a",
          [(wall, "#a39a88", 10), (tree, "#6b8a3c", 12), (bush, "#74893c", 8)],
          [(tuft, "#6a7234", 30), (pebble, "#b5ab98", 18)]),
    108: ("#84705f", "#96806a",
          [(tent, "#6d4c94", 8), (palisade, "#8d643c", 11), (banner, "#7a3fa0", 10)],
          [(pebble, "#a08f80", 18), (tuft, "#6a5a48", 28)]),
}


def edge(dice, index, count):
    """Places for what stands high: by turns above, below and at the sides, where no squad goes."""
    x = WIDTH * (dice.uniform(0, 1) + index // 3) / math.ceil(count / 3)
    side = dice.choice((dice.uniform(0, 42), dice.uniform(600, 640)))
    return [(x, dice.uniform(20, 115)), (x, dice.uniform(890, 985)), (side, dice.uniform(130, 900))][index % 3]


def field(sid, ground, trodden, high, low):
    dice = random.Random(sid)
    shapes = f'<rect width="{WIDTH}" height="{HEIGHT}" fill="{ground}"/>'
    for _ in range(26):
        look = f'fill="{dice.choice((lighter(ground, 0.12), darker(ground, 0.93)))}" opacity="0.7"'
        patch = blob(dice, dice.uniform(50, 130), dice.uniform(20, 50), look)
        shapes += moved(patch, dice.uniform(0, WIDTH), dice.uniform(0, HEIGHT))
    # The way that both armies come, worn in the middle.
    for across, opacity in ((150, 0.4), (95, 0.5)):
        left, right = f"Q{420 - across} 380 {170 - across} 980", f"Q{380 + across} 560 {470 + across} -20"
        shapes += path(f"M{470 - across} -20{left}H{170 + across}{right}z", f'fill="{trodden}" opacity="{opacity}"')
    for draw, colour, count in low:
        shapes += "".join(moved(draw(dice, colour), dice.uniform(0, WIDTH), dice.uniform(0, HEIGHT)) for _ in range(count))
    kinds = [(draw, colour) for draw, colour, count in high for _ in range(count)]
    dice.shuffle(kinds)
    stands = sorted(((*edge(dice, i, len(kinds)), kind) for i, kind in enumerate(kinds)), key=lambda each: each[1])
    shapes += "".join(moved(draw(dice, colour), x, y) for x, y, (draw, colour) in stands)
    (FOLDER / f"{sid}.svg").write_text(
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{WIDTH}" height="{HEIGHT}" viewBox="0 0 {WIDTH} {HEIGHT}" data-soft="1">\n'
        f'<g stroke-linecap="round" stroke-linejoin="round">\n' + shapes.replace("</g><g", "</g>\n<g") + "\n</g>\n</svg>\n")


def main():
    FOLDER.mkdir(exist_ok=True)
    for sid, look in FIELDS.items():
        field(sid, *look)


if __name__ == "__main__":
    main()
