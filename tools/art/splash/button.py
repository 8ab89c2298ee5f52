"""The Play button, and the egg that rolls along the bar. Its sleeping face is in night.py.
Run: python3 tools/art/splash/button.py"""
from piece import *


def pill(x, y, w, h):
    r = h / 2
    return f'M{n(x+r)} {n(y)}H{n(x+w-r)}A{n(r)} {n(r)} 0 0 1 {n(x+w-r)} {n(y+h)}H{n(x+r)}A{n(r)} {n(r)} 0 0 1 {n(x+r)} {n(y)}Z'


def play(pressed):
    """A green pill in a golden rim. Pressed, the green sinks into the rim; the rim stays."""
    w, h = 420, 176
    c = Piece('play_pressed' if pressed else 'play', w, h)
    c.flat(pill(6, 12, w - 12, 162), COCOA, .2)
    c.flat(pill(0, 0, w, 166), COCOA)
    c.flat(pill(8, 8, w - 16, 150), '#DE8F1E')
    c.flat(pill(8, 8, w - 16, 141), c.gradient((0, '#FFEFB0'), (.7, GOLD)))
    c.flat(pill(25, 24, w - 50, 116), COCOA)
    y = 6 if pressed else 0
    c.flat(pill(32, 31, w - 64, 102), '#2F8A57')
    c.group(c.clip(pill(32, 31, w - 64, 102)))
    c.flat(pill(32, 31 + y, w - 64, 92), c.gradient((0, '#62BF85' if pressed else '#93E3AA'), (.8, '#46A46B' if pressed else BASIL)))
    c.end()
    if not pressed:
        c.line('M51 74Q56 46 86 42M103 41H111', 8, '#FFF', .75)
    c.save()


def egg():
    c = Piece('egg', 76, 72)
    c.form(smooth([(6, 36), (12, 14), (32, 6), (54, 8), (70, 24), (68, 46), (52, 56), (40, 66), (18, 60)]), PAPER, 5, (2, 6))
    c.form(oval(37, 33, 15), '#FFB52E', 0, (2, 4), deep=.34)
    c.line('M28 31Q29 25 35 24', 4, '#FFF', .95); c.save()


if __name__ == '__main__':
    play(False); play(True); egg()
