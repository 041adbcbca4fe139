"""What scripts/sounds.py plays on: soft instruments, made of nothing but sines and filtered noise.

An instrument takes a frequency and seconds and gives a list of samples, from -1 to 1 and silent at both ends.
"""
import functools
import math
import random

RATE = 44100
STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def pitch(name, above=0):
    """The frequency of "A4" or "F#3", so many semitones higher."""
    key = 12 * int(name[-1]) + STEPS[name[0]] + name.count("#") - name.count("b") + above
    return 440 * 2 ** ((key - 57) / 12)


def shaped(samples, attack, release):
    """Fades in and out, with round corners."""
    count = len(samples)
    for end, seconds in ((0, attack), (1, release)):
        length = min(count, int(seconds * RATE))
        for i in range(length):
            samples[-1 - i if end else i] *= 0.5 - 0.5 * math.cos(math.pi * i / length)
    return samples


def struck(partials, seconds, attack=0.004):
    """Partials of (frequency, loudness, seconds until it has faded away), struck at once."""
    samples = [0.0] * int(seconds * RATE)
    for frequency, loudness, fading in partials:
        if frequency > 12000:
            continue
        fall = 0.001 ** (1 / (fading * RATE))
        turn = 2 * fall * math.cos(2 * math.pi * frequency / RATE)
        before, now = 0.0, loudness * math.sin(2 * math.pi * frequency / RATE)
        for i in range(len(samples)):
            samples[i] += before
            before, now = now, turn * now - fall * fall * before
    return shaped(samples, attack, min(0.1, seconds / 4))


@functools.cache
def harp(frequency, seconds=2.2):
    return struck([(frequency * k, 0.5 * 0.42 ** (k - 1), 2.6 / k ** 0.8) for k in range(1, 7)], seconds)


@functools.cache
def bell(frequency, seconds=1.8):
    partials = ((1, 0.45, 1), (2, 0.2, 0.7), (2.76, 0.14, 0.5), (5.4, 0.06, 0.25))
    return struck([(frequency * k, loudness, seconds * share) for k, loudness, share in partials], seconds)


@functools.cache
def metal(frequency, seconds=0.9):
    partials = ((1, 0.3, 1), (1.51, 0.22, 0.8), (2.32, 0.18, 0.6), (3.9, 0.1, 0.35), (5.1, 0.05, 0.2))
    return struck([(frequency * k, loudness, seconds * share) for k, loudness, share in partials], seconds, 0.002)


def noise(seconds, low, high, seed=1):
    """Hiss between two frequencies."""
    dice = random.Random(seed)
    smooth, slow = (1 - math.exp(-2 * math.pi * frequency / RATE) for frequency in (high, low))
    upper = upper2 = lower = 0.0
    samples = []
    for _ in range(int(seconds * RATE)):
        upper += smooth * (dice.uniform(-1, 1) - upper)
        upper2 += smooth * (upper - upper2)
        lower += slow * (upper2 - lower)
        samples.append(upper2 - lower)
    return samples


@functools.cache
def knock(frequency, seconds=0.22):
    """Wood or stone: the lower, the heavier."""
    body = struck([(frequency, 0.6, seconds), (frequency * 1.59, 0.25, seconds / 2), (frequency * 2.9, 0.1, seconds / 4)],
                  seconds, 0.002)
    dust = shaped(noise(seconds / 4, 200, frequency * 8), 0.002, seconds / 5)
    return [a + 0.5 * b for a, b in zip(body, dust + [0.0] * len(body))]


@functools.cache
def drum(frequency, seconds=0.7):
    """A large skin: its tone sinks while it fades."""
    samples, phase = [], 0.0
    for i in range(int(seconds * RATE)):
        time = i / RATE
        phase += 2 * math.pi * frequency * (1 + 0.7 * math.exp(-time * 30)) / RATE
        samples.append(0.8 * math.sin(phase) * math.exp(-time * 6.5 / seconds))
    return shaped(samples, 0.004, 0.1)


def blown(frequency, seconds, partials, attack, release, vibrato):
    """A steady tone that trembles a little."""
    size = 8192
    cycle = [sum(loudness * math.sin(2 * math.pi * k * i / size) for k, loudness in enumerate(partials, 1))
             for i in range(size)]
    samples, phase, step = [], 0.0, frequency * size / RATE
    for start in range(0, int(seconds * RATE), 64):
        time = start / RATE
        bent = step * (1 + vibrato * min(1, time * 2) * math.sin(2 * math.pi * 4.8 * time))
        for _ in range(64):
            samples.append(cycle[int(phase) % size])
            phase += bent
    return shaped(samples, min(attack, seconds / 2), min(release, seconds / 2))


@functools.cache
def flute(frequency, seconds):
    return blown(frequency, seconds + 0.12, (0.45, 0.09, 0.05, 0.01), 0.09, 0.2, 0.004)


@functools.cache
def horn(frequency, seconds):
    return blown(frequency, seconds + 0.15, (0.36, 0.2, 0.11, 0.05, 0.02), 0.08, 0.25, 0.002)


@functools.cache
def strings(frequency, seconds):
    """Two players, never quite in tune."""
    partials = (0.2, 0.1, 0.06, 0.03, 0.015)
    first, second = (blown(frequency * bend, seconds + 0.7, partials, 0.7, 0.7, 0.003) for bend in (0.9985, 1.0015))
    return [a + b for a, b in zip(first, second)]


class Track:
    """Two channels to play notes into. What rings over a loop's end goes on at its beginning."""

    def __init__(self, seconds, loop=False):
        self.count, self.loop = int(seconds * RATE), loop
        self.channels = [[0.0] * self.count for _ in range(2)]

    def add(self, seconds, note, loudness=1.0, side=0.0):
        """side: -1 left, 1 right"""
        for channel, share in zip(self.channels, (1 - side, 1 + side)):
            at, rest = int(seconds * RATE), note
            while rest and (self.loop or at < self.count):
                at %= self.count
                piece, rest = rest[:self.count - at], rest[self.count - at:]
                volume = loudness * share
                channel[at:at + len(piece)] = [a + volume * b for a, b in zip(channel[at:], piece)]
                at += len(piece)

    def finish(self, echo, peak):
        """Adds the room's echo and sets the loudness of the loudest place."""
        for channel, room in zip(self.channels, ((1557, 1617, 1491, 1422), (1580, 1640, 1514, 1445))):
            lead = channel[-4 * RATE:] if self.loop else []     # the room still rings from the round before
            wet = echoed(lead + channel, room)[len(lead):]
            channel[:] = [a + echo * b for a, b in zip(channel, wet)]
        loudest = max(max(map(abs, channel)) for channel in self.channels)
        if not self.loop:                                       # ends where nobody hears it any more
            self.count = max(i for channel in self.channels for i, a in enumerate(channel) if abs(a) > loudest / 150) + 1
            self.channels = [shaped(channel[:self.count], 0.001, 0.08) for channel in self.channels]
        self.channels = [[peak / loudest * a for a in channel] for channel in self.channels]
        return self


def echoed(samples, delays):
    """Four walls that throw the sound back and forth, and two that blur it."""
    smooth, dull = 0.0, []
    for sample in samples:
        smooth += 0.35 * (sample - smooth)
        dull.append(smooth)
    result = [0.0] * len(samples)
    for delay in delays:
        last = [0.0] * delay
        for at in range(0, len(dull), delay):
            last = [a + 0.84 * b for a, b in zip(dull[at:at + delay], last)]
            result[at:at + delay] = [a + 0.25 * b for a, b in zip(result[at:at + delay], last)]
    for delay in (556, 225):
        held, blurred = [0.0] * delay, []
        for at in range(0, len(result), delay):
            now = [a + 0.5 * b for a, b in zip(result[at:at + delay], held)]
            blurred += [b - 0.5 * a for a, b in zip(now, held)]
            held = now
        result = blurred
    return result
