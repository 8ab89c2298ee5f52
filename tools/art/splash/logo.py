"""The game's name. Fat round letters; the bowl of the d is a pan with a fried egg in it.

logo.svg is the whole name; logo_back.svg and letter_*.svg are the same in pieces that can move one by one.
Run: python3 tools/art/splash/logo.py"""
from piece import *

INK = 10                                               # outline of a letter
RIM = 24                                               # how far the red ground reaches beyond it
EDGE = 10                                              # outline of the ground
W, H = 1530, 600

# Each letter: strokes (middle line, thickness), and where light glints on it. The baseline lies at 0.
LETTERS = {
    'B': ([('M0 0V-262H62A62 62 0 0 1 62 -138H0M62 -138H74A69 69 0 0 1 74 0H0', 74)], 'M-18 -214V-262Q-18 -280 0 -280H44'),
    'r': ([('M0 0V-144H34M0 -60Q4 -142 72 -144', 76)], 'M-18 -112V-144Q-18 -161 -2 -162'),
    'i': ([('M0 0V-144', 76), ('M0 -256V-257', 94)], 'M-18 -112V-144Q-16 -160 -2 -162M-27 -260Q-24 -280 -4 -284'),
    'n': ([('M0 0V-144H62M0 -76A64 68 0 0 1 128 -76V0', 76)], 'M-18 -112V-144Q-18 -161 0 -162H34'),
    'd': ([('M220 -310V-104M0 -104A110 110 0 1 1 220 -104A110 110 0 1 1 0 -104Z', 62)], 'M-12 -108A122 122 0 0 1 40 -206'),
    'l': ([('M0 -284V-52Q0 -4 40 -4', 76)], 'M-18 -238V-284Q-16 -300 -2 -302'),
    'e': ([('M166 -108A84 84 0 1 0 122 -12', 64), ('M6 -92H156', 36)], 'M-12 -88A96 96 0 0 1 36 -168'),
}
#         where its origin lies, and its turn
PLACES = {'B': (130, 446, -8), 'r': (358, 414, -5), 'i': (522, 402, -3), 'n': (634, 396, -1),
          'd': (850, 416, 1), 'l': (1168, 412, 4), 'e': (1262, 434, 8)}
# What the middle lines of a letter reach over: left, top, right, bottom.
REACH = {'B': (0, -262, 143, 0), 'r': (0, -144, 72, 0), 'i': (-9, -266, 9, 0), 'n': (0, -144, 128, 0), 'd': (0, -310, 220, 6),
         'l': (0, -284, 40, 0), 'e': (0, -168, 168, 0)}
CORE = 'M190 380L430 350L1340 360M420 392H470M190 320L430 290L1340 310M440 250L560 240L640 290'    # closes the chinks between the letters
ZOOM = .7


def stroke(d, w, colour, extra=''):
    return (f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{n(w)}" stroke-linecap="round" '
            f'stroke-linejoin="round" {extra}/>')


def shape(name, grow, colour, extra=''):
    """A whole letter in one colour, this much fatter than its face."""
    return ''.join(stroke(d, w + 2 * grow, colour, extra) for d, w in LETTERS[name][0])


def mask(c, content):
    i = c.new_id()
    c.defs.append(f'<mask id="{i}" maskUnits="userSpaceOnUse" x="-120" y="-420" width="1700" height="1100">{content}</mask>')
    return f'mask="url(#{i})"'


def face(c, name):
    """Outline, shade, flat colour, light: the kit's recipe, on strokes instead of a filled shape."""
    light = c.new_id()
    c.defs.append(f'<linearGradient id="{light}" gradientUnits="userSpaceOnUse" x1="0" y1="-280" x2="30" y2="10">'
                  '<stop offset="0" stop-color="#FFEDB0"/><stop offset=".55" stop-color="#FFD45F"/><stop offset="1" stop-color="#FFBE3B"/></linearGradient>')
    c.raw(shape(name, INK, COCOA))
    c.group(mask(c, shape(name, 0, '#FFF')))
    c.flat('M-80 -400H340V100H-80Z', '#E07F2A')
    c.raw(shape(name, 0, f'url(#{light})', 'transform="translate(-2 -10)"'))
    c.end()
    if name == 'd':
        pan(c, 110, -104)
    c.raw(stroke(LETTERS[name][1], 9, '#FFFDF0', 'opacity=".85"'))


def pan(c, x, y):
    """The inside of the d, and the hole at the end of its handle."""
    c.flat(oval(x, y, 71), '#473548')
    c.flat(oval(x, y + 7, 64), '#64516A')
    white = smooth([(x - 57, y - 4), (x - 42, y - 40), (x - 6, y - 53), (x + 36, y - 44), (x + 54, y - 10), (x + 47, y + 26), (x + 18, y + 40), (x - 8, y + 55), (x - 44, y + 40)])
    c.form(white, PAPER, 0, (2, 7), deep=.36)
    c.form(oval(x + 1, y - 4, 28), '#FFB52E', 0, (2, 6), deep=.34)
    c.line(f'M{x-14} {y-8}Q{x-12} {y-19} {x-1} {y-21}', 7, '#FFF', .95)
    c.flat(oval(x + 110, y - 206, 10, 15), COCOA)
    c.flat(oval(x + 110, y - 202, 7, 10), '#B4342F')


def ground(name, grow, colour):
    x, y, turn = PLACES[name]
    return f'<g transform="translate({x} {y}) rotate({turn})">{shape(name, grow, colour)}</g>'


def back(c):
    """The red ground that holds the letters together and lets them stand before anything."""
    def all(grow, colour):
        return ''.join(ground(name, grow, colour) for name in LETTERS) + stroke(CORE, 40 + 2 * grow, colour)
    c.raw(f'<g opacity=".2" transform="translate(4 14)">{all(INK + RIM + EDGE, COCOA)}</g>')
    c.raw(all(INK + RIM + EDGE, COCOA))
    c.group(mask(c, all(INK + RIM, '#FFF')))
    c.flat(f'M0 0H{W}V{H}H0Z', '#B4342F')
    c.raw(f'<g transform="translate(0 -11)">{all(INK + RIM, TOMATO)}</g>')
    c.flat(f'M0 0H{W}V{H}H0Z', c.gradient((0, '#FFB59A', .6), (.62, '#FFB59A', 0)))
    c.end()


def whole(c):
    back(c)
    for name in LETTERS:
        x, y, turn = PLACES[name]
        c.at(x, y, 1, turn)
        face(c, name)
        c.end()


def corners(name):
    """The upright rectangle around a letter as it stands on the whole."""
    x, y, turn = PLACES[name]
    left, top, right, bottom = REACH[name]
    a, m = math.radians(turn), 38 + INK + 3
    pts = [(x + px * math.cos(a) - py * math.sin(a), y + px * math.sin(a) + py * math.cos(a)) for px in (left, right) for py in (top, bottom)]
    return [round(v) for v in (min(p[0] for p in pts) - m, min(p[1] for p in pts) - m, max(p[0] for p in pts) + m, max(p[1] for p in pts) + m)]


def pieces():
    """The ground and the letters one by one. Prints where they stand, seen from the middle of the ground."""
    c = Piece('logo_back', W, H, ZOOM)
    back(c)
    c.save()
    for name in LETTERS:
        x, y, turn = PLACES[name]
        left, top, right, bottom = corners(name)
        c = Piece('letter_' + name, right - left, bottom - top, ZOOM)
        c.at(x - left, y - top, 1, turn)
        face(c, name)
        c.end().save()
        print(f'letter_{name} at={((left + right - W) / 2 * ZOOM):.1f},{((H - top - bottom) / 2 * ZOOM):.1f}')


if __name__ == '__main__':
    c = Piece('logo', W, H, ZOOM)
    whole(c)
    c.save()
    pieces()
