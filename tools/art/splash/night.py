"""What wakes up before sunrise: bulbs below the awning, windows, the moon, and the Play button, which still sleeps.
Run: python3 tools/art/splash/night.py"""
from piece import *

GLASS = ('#FF6B5E', '#FFD24A', '#59D6C3', '#FF9BC2')      # of the bulbs, in turn


# ---------- the street
def night():
    """Lies over the dawn at first, and goes little by little."""
    c = Piece('night', 32, 720)
    c.flat('M0 0H32V720H0Z', c.gradient((0, '#14184A', .82), (.4, '#262462', .66), (.72, '#47306E', .5), (1, '#2A1E50', .62)))
    c.save()


def moon():
    c = Piece('moon', 170, 170)
    c.halo(85, 85, 84, '#FFF1C2', .55)
    c.flat(smooth([(98, 46, .3), (76, 62), (72, 92), (92, 114), (118, 112, .3), (92, 130), (58, 118), (46, 86), (60, 54)]), '#FFF3CC')
    c.flat(smooth([(98, 46, .3), (72, 58), (62, 88), (74, 116), (58, 110), (48, 86), (60, 56)]), '#FFFFFF', .75)
    c.save()


def shine():
    """Warm light that falls out of shops and lamps."""
    c = Piece('shine', 256, 256)
    c.halo(128, 128, 127, '#FFA852', .7); c.halo(128, 128, 66, '#FFE3A0', .8)
    c.save()


def bulbs():
    """One hangs from each flap of the awning. By day they are little balls of glass, and one picture."""
    w, m = 1160, 19
    c = Piece('bulbs', 1180, 44)
    for i in range(m):
        x = 10 + w * (i + .5) / m
        c.flat(box(x - 6, 4, 12, 12, 4), '#C98A5A')
        c.flat(oval(x, 24, 12), dark(pale(GLASS[i % 4], .3), .1)); c.flat(oval(x - 1, 22, 10.5), pale(GLASS[i % 4], .34)); c.flat(oval(x - 4, 19, 3.2, 2.6), '#FFF', .85)
    c.save()
    for i, colour in enumerate(GLASS):
        c = Piece(f'bulb_{i + 1}', 120, 120)
        c.halo(60, 60, 59, colour, .62); c.halo(60, 60, 30, '#FFF6D0', .9)
        c.flat(oval(60, 60, 13), colour); c.flat(oval(59, 58, 10.5), mix(colour, '#FFFFFF', .45)); c.flat(oval(57, 56, 5.5), '#FFFFFF')
        c.save()


def pane(name, who=None):
    """A window of the houses with a light behind it, and somebody who is up already."""
    w, h, m = 86, 124, 62                                 # the glass and the shine around it
    c = Piece(name, w + 2 * m, h + 2 * m)
    c.halo(m + w / 2, m + h / 2, w / 2 + m, '#FFC468', .5, h / 2 + m)
    c.group(c.clip(box(m, m, w, h, 6)))
    c.flat(box(m, m, w, h, 0), c.gradient((0, '#FFE08E'), (.6, '#FFF1BC'), (1, '#FFCF7E')))
    if who:
        who(c, m + w / 2, m + h)
    c.end()
    for s in () if who else (-1, 1):                      # curtains
        x = m + w / 2 + s * w / 2
        c.flat(smooth([(x, m, 0), (x - s * 30, m, .2), (x - s * 25, m + 46), (x - s * 7, m + 92, .3), (x, m + 96, 0)]), '#F2936B', .9)
    c.flat(box(m + w / 2 - 2.5, m, 5, h, 0), '#FFF8E8'); c.flat(box(m, m + h * .44, w, 5, 0), '#FFF8E8')
    c.save()


SHADOW = '#A85A3C'


def cat(c, x, y):
    """It has waited for breakfast."""
    c.flat(smooth([(x - 24, y + 4, .2), (x - 20, y - 30), (x - 10, y - 46), (x + 10, y - 44), (x + 22, y - 26), (x + 24, y + 4, .2)]), SHADOW)
    c.flat(smooth([(x - 21, y - 50), (x - 20, y - 76, .2), (x - 9, y - 66, .5), (x + 3, y - 66, .5), (x + 13, y - 77, .2), (x + 15, y - 50), (x - 3, y - 36)]), SHADOW)
    c.line(f'M{x+20} {y-8}Q{x+42} {y-16} {x+32} {y-44}', 8, SHADOW)


def baker(c, x, y):
    """Has been up for hours."""
    c.flat(smooth([(x - 32, y + 6, .2), (x - 26, y - 22), (x, y - 34), (x + 26, y - 22), (x + 32, y + 6, .2)]), SHADOW)
    c.flat(oval(x, y - 46, 17, 18), SHADOW)
    c.flat(box(x - 15, y - 74, 30, 20, 4), SHADOW)
    for dx, dy, r in ((-14, -82, 12), (1, -90, 13), (15, -81, 11)):
        c.flat(oval(x + dx, y + dy, r), SHADOW)


# ---------- the button's face
def face(name, awake):
    c = Piece(name, 200, 100)
    for x in (44, 156):
        c.flat(oval(x, 66, 17, 11), '#FF8F8F', .62)
    for x, s in ((68, -1), (132, 1)):
        if awake:
            c.flat(oval(x, 42, 14, 17), COCOA); c.flat(oval(x - 4, 35, 5.5), '#FFF'); c.flat(oval(x + 5, 48, 2.6), '#FFF')
        else:
            c.line(f'M{x-17} 40Q{x} 58 {x+17} 40', 8)
            c.line(f'M{x+s*17} 41L{x+s*24} 46', 6)
    if awake:
        c.flat('M80 64Q100 60 120 64Q118 92 100 92Q82 92 80 64Z', COCOA); c.flat(oval(100, 84, 11, 6), '#FF7F7F')
    else:
        c.line('M92 70Q100 77 108 70', 6)
    c.save()


def nightcap():
    """Pulled over the button's corner; its tip hangs down."""
    c = Piece('nightcap', 190, 170)
    def stars():
        for x, y, r in ((92, 62, 9), (128, 88, 8), (60, 92, 8), (52, 46, 7)):
            c.flat(poly([(x + (r if k % 2 == 0 else r * .48) * math.sin(k * math.pi / 5), y - (r if k % 2 == 0 else r * .48) * math.cos(k * math.pi / 5)) for k in range(10)], 1.5), '#FFE08A')
    c.form(smooth([(158, 120, .3), (150, 76), (118, 34), (76, 16), (36, 28), (16, 66), (18, 104, .4), (34, 104, .4), (44, 80), (62, 104, .5), (64, 134, .3)]), '#6C7FD8', 5.5, (3, 9), inside=stars)
    c.form(smooth([(56, 128), (64, 112), (110, 106), (156, 102), (172, 114), (168, 132), (120, 142), (70, 148)]), '#FFFDF7', 5.5, (2, 6))
    c.form(oval(25, 118, 18), '#FFFDF7', 5.5, (2, 6))
    c.save()


def snore():
    c = Piece('snore', 64, 64)
    d = 'M16 14H47L17 49H49'
    c.line(d, 19); c.line(d, 9, '#FFFDF7')
    c.save()


if __name__ == '__main__':
    night(); moon(); shine(); bulbs(); pane('pane'); pane('pane_cat', cat); pane('pane_baker', baker)
    face('asleep', False); face('awake', True); nightcap(); snore()
