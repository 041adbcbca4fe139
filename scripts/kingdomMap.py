#!/usr/bin/env python3
"""Makes res/ui/map/data.client, the ground of every kingdom: 1024 rows of 256 tiles, one tile number a byte.

Lakes are laid out on the corners that tiles share, so their shores always meet. All noise repeats after the size of a
kingdom: the ground goes on without a seam into the next one. ui/map/kingdomMapInfo.json tells what the numbers mean.
"""
import math
import pathlib
import random

COLUMNS, ROWS = 256, 1024
SIDE = 65536                                    # of a kingdom, in points: 256 across and 64 down a tile
SHIFT = 248 * 256, 462 * 64                     # of the land: the first cities, near (100, 400), lie in open country

GRASS, LONE_TREE = range(1, 8), (71, 72)
SHORE = 7                                       # plus the corners under water: top 1, right 2, bottom 4, left 8
MARSH, MARSH_TREES = (23, 24), (81, 82)
STEPPE, STEPPE_ROCKS = range(25, 65), range(83, 97)
HILLS, MOUNTAINS, LEAFY, PINES, STONES = range(65, 69), (69, 70), range(73, 77), range(77, 80), 80


class Noise:
    """Smooth hills between 0 and 1, `cells` of them along a kingdom."""

    def __init__(self, seed, cells):
        dice = random.Random(seed)
        self.cells = cells
        self.heights = [[dice.random() for _ in range(cells)] for _ in range(cells)]

    def at(self, x, y):
        x, y = (x + SHIFT[0]) * self.cells / SIDE, (y + SHIFT[1]) * self.cells / SIDE
        column, row = math.floor(x), math.floor(y)
        u, v = x - column, y - row
        u, v = u * u * (3 - 2 * u), v * v * (3 - 2 * v)
        height = [[self.heights[(row + i) % self.cells][(column + j) % self.cells] for j in (0, 1)] for i in (0, 1)]
        return (1 - v) * ((1 - u) * height[0][0] + u * height[0][1]) + v * ((1 - u) * height[1][0] + u * height[1][1])


class Landscape:
    """Large shapes with smaller ones on them."""

    def __init__(self, seed, cells):
        self.octaves = [(0.62, Noise(seed, cells)), (0.38, Noise(seed + 1, 3 * cells))]

    def at(self, x, y):
        return sum(share * noise.at(x, y) for share, noise in self.octaves)


def corners(column, row):
    """The tile's corners, each named by the tile whose right corner it is."""
    above = column - 1 + row % 2
    return [(above, row - 1), (column, row), (above, row + 1), (column - 1, row)]


def place(column, row):
    return (column + 0.5 + row % 2 / 2) * 256, (row + 1) * 64


def main():
    dice = random.Random(7)
    water, woods, rocks, dry, pines = (Landscape(seed, cells) for seed, cells in
                                       ((10, 34), (20, 40), (30, 26), (40, 18), (50, 30)))
    fortress = place(127, 511)

    def wet(column, row):
        x, y = place(column + 0.5, row)
        return math.dist((x, y), fortress) > 1300 and water.at(x % SIDE, y % SIDE) > 0.735

    lake = {(column, row) for column in range(COLUMNS) for row in range(ROWS) if wet(column, row)}

    def shore_at(column, row):
        return sum(1 << i for i, (c, r) in enumerate(corners(column, row)) if (c % COLUMNS, r % ROWS) in lake)

    grid = bytearray()
    for row in range(ROWS):
        for column in range(COLUMNS):
            x, y = place(column, row)
            shore = shore_at(column, row)
            height, wood, drought = rocks.at(x, y), woods.at(x, y), dry.at(x, y)
            if shore:
                tile = SHORE + shore
            elif math.dist((x, y), fortress) < 900:
                tile = dice.choice(GRASS[:5])
            elif height > 0.77:
                tile = dice.choice(MOUNTAINS)
            elif height > 0.73:
                tile = dice.choice(HILLS)
            elif wood > 0.66 and drought < 0.62:
                tile = dice.choice(PINES if pines.at(x, y) + height / 2 > 0.78 else LEAFY)
            elif water.at(x, y) > 0.70 and wood > 0.5:
                tile = dice.choice(MARSH + MARSH_TREES)
            elif drought > 0.66:
                tile = dice.choice(STEPPE_ROCKS if dice.random() < 0.16 else STEPPE)
            elif dice.random() < 0.0015:
                tile = STONES
            else:
                tile = dice.choice(LONE_TREE if dice.random() < 0.07 else GRASS)
            grid.append(tile)

    # A meadow at (200, 300) parts the lake there: a good place for those who come from another kingdom.
    meadow = place(100, 300)
    lake = {(column, row) for column, row in lake if math.dist(place(column + 0.5, row), meadow) > 420}
    for row in range(288, 313):
        for column in range(92, 110):
            tile = row * COLUMNS + column
            if SHORE < grid[tile] < MARSH[0]:
                shore = shore_at(column, row)
                grid[tile] = SHORE + shore if shore else dice.choice(GRASS)
    (pathlib.Path(__file__).parent.parent / "res/ui/map/data.client").write_bytes(grid)


main()
