"""The morning street before the diner, in layers that move a little against each other.
Far things are pale and have no lines; the diner is warmer; plants in front have the thin brown line of props.
Run: python3 tools/art/splash/street.py"""
import random, re
from piece import *

LEAF, LEAVES = '#8CC98A', ('#7FC08A', '#97CF92', '#B3DDA0')
INK = '#8A5A45'                                         # thin line for what stands in front, but nobody can tap


def soft_box(c, x, y, w, h, colour, r=8, op=1):
    c.flat(box(x, y, w, h, r), colour, op)


# ---------- sky
def sky():
    c = Piece('sky', 32, 720)
    c.flat('M0 0H32V720H0Z', c.gradient((0, '#6FC3EC'), (.38, '#A6DDF3'), (.68, '#E4F1E4'), (.86, '#FFEFC8'), (1, '#FFE3B0')))
    c.save()
    c = Piece('dawn', 32, 720)                          # lies over the street until the game is ready
    c.flat('M0 0H32V720H0Z', c.gradient((0, '#3B3A78', .8), (.45, '#6C4B8C', .62), (.75, '#C0607E', .46), (1, '#5B3A6E', .6)))
    c.save()


def cloud(name, w, h, bumps):
    c = Piece(name, w, h)
    def all(dy, grow=0):
        return ''.join(oval(x, y + dy, r + grow) for x, y, r in bumps) + box(bumps[0][0], h - 44 + dy, bumps[-1][0] - bumps[0][0], 40, 20)
    c.group(c.clip(all(0)))
    c.flat(f'M0 0H{w}V{h}H0Z', '#D3E8F2')
    c.raw('<g transform="translate(-4 -10)">'); c.flat(all(0), '#FFFFFF'); c.end()
    c.end().save()


def clouds():
    cloud('cloud_1', 340, 130, [(40, 92, 34), (98, 66, 46), (170, 52, 50), (238, 70, 42), (296, 94, 32)])
    cloud('cloud_2', 250, 96, [(32, 66, 26), (88, 44, 40), (150, 50, 38), (214, 68, 24)])
    cloud('cloud_3', 160, 64, [(24, 42, 19), (70, 30, 28), (132, 42, 20)])


def rays():
    """A soft sun whose beams turn slowly behind the name."""
    c = Piece('rays', 640, 640)
    i = c.new_id()
    c.defs.append(f'<radialGradient id="{i}" gradientUnits="userSpaceOnUse" cx="320" cy="320" r="316"><stop offset=".1" stop-color="#FFF6CF" stop-opacity=".85"/>'
                  '<stop offset="1" stop-color="#FFF6CF" stop-opacity="0"/></radialGradient>')
    for k in range(12):
        a, b = math.radians(30 * k - 6.5), math.radians(30 * k + 6.5)
        c.flat(f'M320 320L{n(320+318*math.cos(a))} {n(320+318*math.sin(a))}L{n(320+318*math.cos(b))} {n(320+318*math.sin(b))}Z', f'url(#{i})')
    c.save()
    c = Piece('glow', 256, 256)
    i = c.new_id()
    c.defs.append(f'<radialGradient id="{i}"><stop offset="0" stop-color="#FFF3C4" stop-opacity=".9"/><stop offset=".3" stop-color="#FFE39C" stop-opacity=".42"/>'
                  '<stop offset="1" stop-color="#FFE79C" stop-opacity="0"/></radialGradient>')
    c.flat(oval(128, 128, 127), f'url(#{i})').save()


# ---------- houses
def far():
    """A pale town on the horizon; its right end goes on at its left end."""
    w, h = 1300, 330
    c = Piece('far', w, h)
    rnd = random.Random(11)
    for shade, low, high, width in (('#C5E0E8', 120, 250, 96), ('#B2D4DF', 70, 180, 128)):
        x = 0
        while x < w:
            ww = min(rnd.randint(width - 26, width + 26), w - x)
            if w - x - ww < 50:
                ww = w - x
            top = h - rnd.randint(low, high)
            kind = rnd.randint(0, 3)
            if kind == 0:
                c.flat(poly([(x, h, 0), (x, top + 34, 4), (x + ww / 2, top, 8), (x + ww, top + 34, 4), (x + ww, h, 0)]), shade)
            else:
                c.flat(poly([(x, h, 0), (x, top, 7), (x + ww, top, 7), (x + ww, h, 0)]), shade)
            if kind == 2:
                c.flat(box(x + ww * .3, top - 24, ww * .2, 40, 4), shade)
            if kind == 3:
                c.flat(oval(x + ww / 2, top + 4, ww * .3, 26), shade)
            for j in range(2):
                for i in range(2):
                    c.flat(box(x + ww * (.22 + .34 * i), top + 44 + 46 * j, ww * .2, 24, 5), '#E9F3EC', .55)
            x += ww
    for i in range(13):                                 # tree tops along its foot
        c.flat(oval(i * 100 + 50, h + 4, 62, 44 + i % 3 * 9), '#A9D2BC')
    c.flat(f'M0 {h-150}H{w}V{h}H0Z', c.gradient((0, '#FFF1CF', 0), (1, '#FFF1CF', .75)))
    c.save()


def window(c, x, y, w, h, frame='#FFF8E8', sill='#E9C7A0', box_colour=None, curtain=None):
    soft_box(c, x - 7, y - 7, w + 14, h + 14, frame, 9)
    c.flat(box(x, y, w, h, 5), c.gradient((0, '#A9D7E6'), (1, '#D9EFEE')))
    c.group(c.clip(box(x, y, w, h, 5)))
    if curtain:
        c.flat(f'M{x} {y}H{n(x+w*.42)}Q{n(x+w*.3)} {n(y+h*.6)} {x} {n(y+h*.8)}ZM{x+w} {y}H{n(x+w*.58)}Q{n(x+w*.7)} {n(y+h*.6)} {x+w} {n(y+h*.8)}Z', curtain)
    c.flat(f'M{n(x+w*.2)} {y+h}L{n(x+w*.62)} {y}h{n(w*.2)}L{n(x+w*.4)} {y+h}Z', '#FFFFFF', .35)
    c.end()
    c.flat(box(x + w / 2 - 2.5, y, 5, h, 0), frame)
    c.flat(box(x, y + h * .44, w, 5, 0), frame)
    soft_box(c, x - 12, y + h + 4, w + 24, 10, sill, 4)
    if box_colour:
        for k in range(5):
            c.flat(oval(x + w * (k + .5) / 5, y + h - 2, 12, 12), LEAVES[k % 3])
        for k in range(4):
            c.flat(oval(x + w * (k + .8) / 5, y + h - 8 + k % 2 * 5, 5.5), ('#FF9DB8', '#FFD166', '#FFFDF7')[k % 3])
        soft_box(c, x - 8, y + h + 2, w + 16, 19, box_colour, 6)


def awning(c, x, y, w, drop, a, b='#FFF8EA', stripe=46, lip=26, flare=18):
    """Stripes that widen towards the street and end in round flaps."""
    m = round(w / stripe / 2 - .5) * 2 + 1                # odd, so that both ends look the same
    for i in range(m):
        t0, t1 = i / m, (i + 1) / m
        top0, top1 = x + flare + (w - 2 * flare) * t0, x + flare + (w - 2 * flare) * t1
        low0, low1 = x + w * t0, x + w * t1
        col = a if i % 2 == 0 else b
        c.flat(f'M{n(top0)} {y}H{n(top1)}L{n(low1)} {y+drop}H{n(low0)}Z', col)
        r = (low1 - low0) / 2
        c.flat(f'M{n(low0)} {y+drop-1}H{n(low1)}V{y+drop+lip-r*.6:.1f}A{n(r)} {n(r*.8)} 0 0 1 {n(low0)} {y+drop+lip-r*.6:.1f}Z', mix(col, '#B5654C', .2))
    c.flat(f'M{x+flare} {y}H{x+w-flare}L{x+w} {y+drop}H{x}Z', c.gradient((0, '#FFF6DA', .42), (.6, '#FFF6DA', 0)))


def shop_left():
    """A flower shop with a flat above."""
    w, h = 700, 640
    c = Piece('shop_left', w, h)
    c.flat(f'M20 {h}V70H680V{h}Z', '#F7CDB6')
    c.flat(f'M20 70H680V{h}H20Z', c.gradient((0, '#FFF2DC', .35), (1, '#FFF2DC', 0), x2=.5))
    for i in range(16):                                 # bricks here and there
        c.flat(box(50 + (i * 173) % 590, 96 + (i * 97) % 250, 34, 13, 4), '#EDB89C', .6)
    soft_box(c, 470, 4, 58, 60, '#DE957C', 6); soft_box(c, 461, 0, 76, 18, '#F3BBA6', 6)
    soft_box(c, 8, 50, 684, 30, '#E39C84', 8); soft_box(c, 8, 50, 684, 10, '#F3BBA6', 5)
    for i in range(12):
        soft_box(c, 34 + i * 54, 80, 22, 14, '#E9AC92', 4)
    for i, x in enumerate((80, 246, 412, 566)):
        window(c, x, 132, 86, 124, box_colour='#D98C74' if i % 2 else '#8FB9A6', curtain='#FFF1D2' if i % 2 else '#F9D3DC')
    soft_box(c, 30, 334, 640, 26, '#6FAE98', 6)
    c.flat(box(44, 350, 612, 290, 0), '#E8F0DC')
    for x, ww in ((64, 250), (444, 192)):
        c.flat(box(x, 372, ww, 190, 8), c.gradient((0, '#9CCFD9'), (1, '#DDF0E6')))
        for k in range(int(ww // 30)):                  # bunches of flowers behind the glass
            fx, fy = x + 20 + k * 30, 470 + (k * 37) % 48
            c.line(f'M{fx} 562V{fy}', 4, '#8CC08A')
            c.flat(oval(fx, fy, 15), ('#F7A8BF', '#FBD480', '#C9A9DD', '#F6957F', '#FFFDF7')[k % 5]); c.flat(oval(fx, fy, 5), '#FFF4D2')
        c.flat(f'M{x+34} 562L{x+104} 372h40L{x+74} 562Z', '#FFFFFF', .3)
    soft_box(c, 336, 384, 88, 256, '#6FAE98', 8); soft_box(c, 350, 400, 60, 120, '#CFE9E6', 6); c.flat(oval(406, 548, 6), '#FFE6A8')
    c.flat(box(44, 574, 280, 66, 0), '#7DB9A3'); c.flat(box(436, 574, 220, 66, 0), '#7DB9A3')
    awning(c, 30, 338, 640, 62, '#7FC2A8')
    c.save()


def shop_right():
    """A book shop under a steep roof."""
    w, h = 700, 700
    c = Piece('shop_right', w, h)
    c.flat(poly([(10, 200, 8), (90, 30, 14), (610, 30, 14), (690, 200, 8)]), '#A78CC0')
    for j in range(4):                                  # roof tiles
        for i in range(16):
            xx = 92 - (j + 1) * 19 + i * (516 + 38 * (j + 1)) / 16
            c.flat(f'M{n(xx)} {52+j*38}a16 15 0 0 0 32 0Z', '#9277AE', .55)
    c.flat(poly([(10, 200, 8), (90, 30, 14), (350, 30, 0), (300, 200, 0)]), '#FFF2DC', .12)
    soft_box(c, 500, 0, 52, 90, '#E3A58C', 6); soft_box(c, 492, 0, 68, 16, '#F3C3AC', 5)   # chimney
    for x in (170, 400):                                # dormers
        c.flat(poly([(x - 22, 104, 6), (x + 60, 48, 10), (x + 142, 104, 6)]), '#8A70A6')
        soft_box(c, x, 96, 120, 96, '#F9E3BE', 6)
        window(c, x + 28, 112, 64, 66)
    c.flat(f'M24 198H676V{h}H24Z', '#FBE0AE')
    c.flat(f'M24 198H676V{h}H24Z', c.gradient((0, '#FFF8E6', .5), (1, '#FFF8E6', 0), x2=.5))
    soft_box(c, 10, 190, 680, 20, '#FFF4DE', 6); c.flat('M24 210H676V222H24Z', '#D9B27C', .45)
    for i, x in enumerate((74, 236, 398, 560)):
        window(c, x, 246, 76, 104, box_colour=('#C78BA0', None, '#8FB9A6', None)[i], curtain='#F9E1D0' if i % 2 else None)
    c.flat(box(44, 410, 612, 290, 0), '#9E8ABB')
    for x, ww in ((64, 192), (386, 250)):
        c.flat(box(x, 440, ww, 186, 8), c.gradient((0, '#F8D99B'), (1, '#FFF0CC')))
        for j in range(2):                              # shelves full of books
            bx = x + 12
            while bx < x + ww - 26:
                bw, bh = 10 + (bx * 7) % 9, 46 + (bx * 13 + j * 5) % 26
                c.flat(box(bx, 520 + j * 86 - bh, bw, bh, 3), ('#EE9A86', '#8CC3B0', '#F2C063', '#9FC6DF', '#C2A2D2')[(int(bx) + j) % 5]); bx += bw + 4
            c.flat(box(x, 520 + j * 86, ww, 8, 2), '#CF9A6C')
        c.flat(f'M{x+24} 626L{x+94} 440h36L{x+60} 626Z', '#FFFFFF', .3)
    soft_box(c, 276, 444, 90, 256, '#E99A82', 8); soft_box(c, 290, 460, 62, 110, '#FBE7C4', 6); c.flat(oval(288 + 6, 606, 6), '#FFE6A8')
    awning(c, 30, 398, 640, 62, '#F2B950')
    c.save()


def booth(c, x, y, w, colour):
    c.flat(smooth([(x, y + 130, 0), (x, y + 26, .3), (x + 24, y), (x + w - 24, y), (x + w, y + 26, .3), (x + w, y + 130, 0)]), colour)
    c.flat(box(x + 12, y + 8, w - 24, 12, 6), '#FFE0CE', .6)
    for k in (1, 2, 3):
        c.flat(box(x + w * k / 4 - 2, y + 22, 4, 108, 0), dark(colour, .25), .5)


def inside(c, x, y, w, h, flip):
    """The dining room behind a big window: warm light, a booth, lamps, the counter."""
    c.flat(box(x - 14, y - 14, w + 28, h + 28, 18), '#FFFAEC'); c.flat(box(x - 14, y + h + 2, w + 28, 12, 6), '#E3B98E')
    c.group(c.clip(box(x, y, w, h, 8)))
    c.flat(box(x, y, w, h, 0), c.gradient((0, '#FFE2A0'), (1, '#FFCF8C')))
    for i in range(0, w, 44):
        c.flat(box(x + i, y, 22, h, 0), '#FFECBC', .5)
    c.flat(box(x, y + h - 92, w, 92, 0), '#EFB38C')
    for k in (0, 1):
        lx = x + w * (.27 + .46 * k)
        c.line(f'M{n(lx)} {y}v34', 4, '#C68A63')
        c.halo(lx, y + 76, 92, '#FFF8D6', .95, 70)
        c.flat(smooth([(lx - 9, y + 32, .5), (lx + 9, y + 32, .5), (lx + 34, y + 68, .3), (lx, y + 72), (lx - 34, y + 68, .3)]), '#EF7F69')
        c.flat(oval(lx, y + 70, 13, 7), '#FFFDEB')
    bx = x + (26 if flip else w - 196)
    booth(c, bx, y + h - 116, 170, '#EC8E78')
    tx = x + (w - 110 if flip else 18)                  # a cake under glass on the bar
    c.flat(box(tx - 40, y + h - 62, 200, 80, 8), '#8FCBB5'); c.flat(box(tx - 46, y + h - 70, 212, 16, 7), '#FFF6E2')
    c.flat(oval(tx + 46, y + h - 74, 40, 7), '#FFFDF7')
    c.flat(box(tx + 18, y + h - 106, 56, 32, 8), '#F7A8BF'); c.flat(box(tx + 18, y + h - 90, 56, 7, 2), '#FFF4DF'); c.flat(oval(tx + 46, y + h - 110, 7), '#EF5B4B')
    c.flat(f'M{tx+4} {y+h-76}V{y+h-104}a42 34 0 0 1 84 0V{y+h-76}Z', '#FFFFFF', .35)
    c.flat(f'M{n(x+w*.08)} {y+h}L{n(x+w*.42)} {y}h{n(w*.16)}L{n(x+w*.24)} {y+h}ZM{n(x+w*.3)} {y+h}L{n(x+w*.64)} {y}h{n(w*.05)}L{n(x+w*.35)} {y+h}Z', '#FFFFFF', .26)
    c.end()
    c.flat(box(x + w / 2 - 5, y, 10, h, 0), '#FFFAEC')


def diner():
    """The Sunny Diner, the middle of the street."""
    w, h = 1180, 700
    mid = w / 2
    c = Piece('diner', w, h)
    c.flat(box(930, 28, 66, 130, 6), '#E79F87'); c.flat(box(920, 18, 86, 24, 8), '#F6C6B0'); c.flat(box(930, 42, 66, 12, 0), '#C97A66', .4)   # chimney
    for x in (150, 214):                                # plants on the roof
        for k, (dx, dy) in enumerate(((-26, -20), (0, -38), (26, -20))):
            c.flat(oval(x + dx, 116 + dy, 24, 26), LEAVES[k])
        c.flat(poly([(x - 30, 112), (x + 30, 112), (x + 22, 160), (x - 22, 160)], 6), '#E99A82')
    # the sun above the door
    c.flat(f'M{mid-210} 160A210 150 0 0 1 {mid+210} 160Z', '#EF7A66')
    c.flat(f'M{mid-190} 160A190 132 0 0 1 {mid+190} 160Z', '#FFF0CC')
    for k in range(9):
        a = math.radians(180 + 22.5 * k)
        b0, b1 = a - .1, a + .1
        c.flat(f'M{n(mid+84*math.cos(b0))} {n(160+76*math.sin(b0))}L{n(mid+160*math.cos(a))} {n(160+112*math.sin(a))}L{n(mid+84*math.cos(b1))} {n(160+76*math.sin(b1))}Z', '#FFC85A')
    c.flat(f'M{mid-72} 160A72 66 0 0 1 {mid+72} 160Z', '#FFB938'); c.flat(f'M{mid-60} 160A60 56 0 0 1 {mid+40} 126Q{mid-20} 116 {mid-60} 160Z', '#FFD983')
    # wall
    c.flat(f'M24 {h}V160H{w-24}V{h}Z', '#FFE9BE')
    c.flat(f'M24 {h}V160H{w-24}V{h}Z', c.gradient((0, '#FFF9E8', .7), (1, '#FFF9E8', 0), x2=.6))
    c.flat(box(4, 146, w - 8, 34, 10), '#EF7A66'); c.flat(box(4, 146, w - 8, 12, 6), '#FAA893'); c.flat(f'M24 180H{w-24}V194H24Z', '#D8A878', .5)
    c.flat(box(24, 206, w - 48, 12, 0), '#8FCDB6'); c.flat(box(24, 224, w - 48, 5, 0), '#8FCDB6')
    # windows and the tiles below
    for x, flip in ((66, False), (w - 66 - 352, True)):
        inside(c, x, 306, 352, 262, flip)
    c.flat(box(24, 600, w - 48, 100, 0), '#79BFA6')
    for j in range(2):
        for i in range(-1, 25):
            x0 = max(24, 28 + i * 48 + j * 24); x1 = min(w - 24, 28 + i * 48 + j * 24 + 43)
            if x1 - x0 > 6:
                c.flat(box(x0, 607 + j * 36, x1 - x0, 31, 6), '#93D0B9'); c.flat(box(x0 + 4, 610 + j * 36, max(2, x1 - x0 - 8), 6, 3), '#B9E4D2', .8)
    c.flat(box(16, 676, w - 32, 24, 5), '#F3DDBB'); c.flat(box(16, 676, w - 32, 7, 3), '#FFF4DC')
    # what is seen once the doors are open; they are pictures of their own
    c.flat(box(mid - 122, 280, 244, 420, 14), '#FFFAEC')
    c.flat(box(mid - 104, 296, 208, 404, 8), c.gradient((0, '#FFC873'), (.6, '#FFE9A8'), (1, '#FFF6D8')))
    c.flat(f'M{mid-104} 700L{mid-62} 600H{mid+62}L{mid+104} 700Z', '#F0B184')
    for k in range(5):
        c.flat(f'M{mid-104+k*42} 700L{n(mid-62+k*25)} 600h12L{mid-104+k*42+21} 700Z', '#FFF3D6', .7)
    c.flat(box(mid - 66, 520, 132, 84, 10), '#8FCBB5'); c.flat(box(mid - 74, 508, 148, 18, 8), '#FFF6E2')
    c.line(f'M{mid} 296V350', 5, '#C68A63'); c.halo(mid, 400, 100, '#FFFDEB', 1, 90)
    c.flat(smooth([(mid - 12, 346, .5), (mid + 12, 346, .5), (mid + 42, 386, .3), (mid, 392), (mid - 42, 386, .3)]), '#EF7F69')
    c.flat(f'M24 330H{w-24}V372H24Z', c.gradient((0, '#B8684F', .4), (1, '#B8684F', 0)))
    c.save()
    c = Piece('awning', w, 144)                          # hangs over the doors
    awning(c, 10, 10, w - 20, 84, '#EF6F5C', stripe=64, lip=36, flare=26)
    c.flat(box(30, 2, w - 60, 14, 7), '#C95A4B')
    c.save()


def lit():
    """The diner's windows as they shine before sunrise, seen below the awning. Lies on the diner, 300 below its top."""
    w, h, top = 1180, 340, 300
    c = Piece('lit', w, h)
    shade = Piece('shade', w, h)
    awning(shade, 10, 236 - top, w - 20, 84, '#EF6F5C', stripe=64, lip=36, flare=26)
    i = c.new_id()
    hidden = re.sub(r'(fill|stroke)="[^"]*"', r'\1="#000"', ''.join(shade.body))
    c.defs.append(f'<mask id="{i}" maskUnits="userSpaceOnUse" x="0" y="0" width="{w}" height="{h}"><path d="M0 0H{w}V{h}H0Z" fill="#FFF"/>{hidden}</mask>')
    for x in (242, w - 242):
        c.halo(x, 160, 236, '#FFB65C', .5, 170)
    c.group(f'mask="url(#{i})"')
    for x, flip in ((66, False), (w - 66 - 352, True)):
        inside(c, x, 306 - top, 352, 262, flip)
    for x in (w / 2 - 52, w / 2 + 52):
        c.halo(x, 124, 90, '#FFB65C', .5); c.flat(oval(x, 124, 36, 58), '#FFE9B8'); c.flat(oval(x, 124, 28, 50), c.gradient((0, '#FFE09A'), (1, '#FFD08A')))
    c.end().save()


def door():
    """The left leaf; the right one is its mirror image."""
    c = Piece('door', 104, 404)
    c.flat(box(0, 0, 104, 404, 8), '#D85F4F')
    c.flat(box(4, 4, 97, 396, 7), '#EF7A66'); c.flat(box(4, 4, 97, 12, 5), '#FBA793')
    c.flat(oval(52, 128, 36, 58), '#FFF3D6'); c.flat(oval(52, 128, 28, 50), c.gradient((0, '#FFE09A'), (1, '#FFD08A')))
    c.flat('M38 166L58 82h14L50 174Z', '#FFFFFF', .45)
    c.flat(box(16, 304, 73, 66, 8), '#F9C46A'); c.flat(box(16, 304, 73, 10, 5), '#FFE3A6')
    c.flat(box(82, 212, 10, 66, 5), '#FFE3A6')
    c.save()


# ---------- before the houses
def ground():
    """The left half of the pavement; the right half is its mirror image. Its joints run to a point behind the door."""
    w, h = 1320, 230
    c = Piece('ground', w, h)
    c.flat(f'M0 0H{w}V{h}H0Z', c.gradient((0, '#E9D0AE'), (.25, '#F3DFC0'), (1, '#FBEBD0')))
    rows = (0, 26, 60, 106, 166, 240)
    for j in range(len(rows) - 1):
        y0, y1 = rows[j], rows[j + 1]
        c.flat(f'M0 {y1-3}H{w}V{y1+1}H0Z', '#DCBF9A', .7)
        for i in range(0, 16):                          # distance from the middle at the houses' foot
            d = i * 130 + (65 if j % 2 else 0)
            x0, x1 = w - d * (1 + y0 / 420), w - d * (1 + y1 / 420)
            if x0 > -40:
                c.line(f'M{n(x0)} {y0+2}L{n(x1)} {y1-2}', 4, '#DCBF9A', .7)
    c.flat(f'M0 0H{w}V34H0Z', c.gradient((0, '#9A6A58', .38), (1, '#9A6A58', 0)))
    c.save()


def leaf(c, x, y, length, turn, colour, ink=INK, width=.62):
    """One fat leaf with its rib. Grows from x, y; a turn of 0 points upwards, more leans to the right."""
    w = length * width / 2
    c.at(x, y, 1, turn)
    c.form(smooth([(0, 0, .25), (w, -length * .42), (0, -length, .2), (-w, -length * .42)], k=.44), colour, 3.5, (2, 4), ink=ink, deep=.22)
    c.line(f'M0 {n(-length*.2)}V{n(-length*.66)}', 3, dark(colour, .2), .8)
    c.end()


def leafy(c, x, y, r, rnd, colours=LEAVES, ink=INK):
    """A round bush of fat leaves."""
    turns = [-100 + 200 * k / 8 + rnd.uniform(-7, 7) for k in range(9)]
    for turn in turns[::2] + turns[1::2]:
        leaf(c, x, y + r * .3, r * 1.26 + rnd.uniform(-3, 4), turn, colours[0])
    for turn in (-62, 60, -28, 26, 0):
        leaf(c, x, y + r * .55, r * 1.1 + rnd.uniform(-3, 3), turn + rnd.uniform(-6, 6), colours[1])


def bloom(c, x, y, r, colour, turn=0.3):
    """Five round petals."""
    petals = ''.join(oval(x + r * .58 * math.cos(k * 1.2566 + turn), y + r * .58 * math.sin(k * 1.2566 + turn), r * .5) for k in range(5))
    c.line(petals, 7, INK); c.flat(petals, dark(colour, .16))
    c.raw('<g transform="translate(-1 -2.5)">'); c.flat(petals, colour); c.end()
    c.flat(oval(x, y, r * .34), '#FFE9A8' if colour != BUTTER else '#F08A4B')


def planter(name, w, seed):
    h = 268
    c = Piece(name, w, h)
    rnd = random.Random(seed)
    count = w // 74
    c.flat(box(20, 84, w - 40, 60, 20), '#5FA577')       # the deep green between the leaves
    places = [66 + (w - 132) * k / (count - 1) for k in range(count)]
    for k in list(range(0, count, 2)) + list(range(1, count, 2)):
        leafy(c, places[k], 86 + k % 2 * 12, 54, rnd)
    cols = ('#FF8FB0', '#FFFDF7', BUTTER, '#F4705E', '#B58AD6')
    for k in range(count * 2 - 1):
        x, y = 46 + (w - 92) * k / (count * 2 - 2), (82, 104, 64, 98)[k % 4]
        leaf(c, x, y + 20, 40, (-64, 58)[k % 2], LEAVES[2])
        bloom(c, x, y, 18 + k % 3 * 2, cols[(k * 2 + seed) % 5], k * .7)
    c.flat(box(14, 250, w - 28, 18, 9), COCOA, .2)
    c.form(box(10, 150, w - 20, 108, 14), '#D9895F', 4, (3, 10), ink=INK)
    for k in range(1, round(w / 120)):
        x = 10 + (w - 20) * k / round(w / 120)
        c.line(f'M{n(x)} 172V246', 3.5, '#B76C48', .7)
    c.form(box(2, 128, w - 4, 36, 12), '#EBA273', 4, (2, 8), ink=INK)
    for k in range(count):                              # ivy that hangs over the rim
        x = 50 + (w - 100) * (k + .5) / count + rnd.uniform(-8, 8)
        low = 128 + k % 3 * 9
        leaf(c, x - 3, low, 34, 218, LEAVES[0]); leaf(c, x + 3, low, 34, 142, LEAVES[1])
        leaf(c, x, low + 6, 38, 180 + rnd.uniform(-12, 12), LEAVES[1 + k % 2])
    c.save()


def lamp():
    w, h = 170, 640
    c = Piece('lamp', w, h)
    m = 85
    c.flat(oval(m + 4, 628, 46, 10), COCOA, .18)
    iron = '#5E9A8A'
    c.form(box(m - 8, 118, 16, 500, 6), iron, 3.5, (2, 2), ink=INK)
    c.form(poly([(m - 17, 520), (m + 17, 520), (m + 32, 628), (m - 32, 628)], 8), iron, 3.5, (2, 7), ink=INK)
    c.form(box(m - 16, 300, 32, 16, 7), iron, 3.5, (1, 4), ink=INK)
    c.form(poly([(m - 40, 46), (m + 40, 46), (m + 25, 124), (m - 25, 124)], 8), '#FFF2C2', 3.5, (3, 4), ink=INK, deep=.3)
    c.line(f'M{m} 48V122', 3.5, INK, .6)
    c.form(smooth([(m - 50, 48, .3), (m - 22, 22), (m, 14), (m + 22, 22), (m + 50, 48, .3)]), iron, 3.5, (2, 6), ink=INK)
    c.flat(oval(m, 11, 8), INK); c.flat(oval(m, 11, 5), '#FFD98A')
    c.form(box(m - 28, 120, 56, 13, 6), iron, 3.5, (1, 4), ink=INK)
    c.save()


def tree():
    c = Piece('tree_trunk', 110, 330)
    c.flat(oval(58, 318, 50, 10), COCOA, .18)
    c.form(smooth([(38, 0, 0), (72, 0, 0), (70, 200), (92, 318, .3), (18, 318, .3), (40, 200)]), '#C58D63', 3.5, (3, 2), ink=INK)
    c.save()
    c = Piece('tree_crown', 400, 380)
    pts = [(200, 14), (286, 34), (340, 96), (384, 170), (366, 258), (300, 322), (200, 352), (104, 326), (34, 262), (16, 172), (62, 98), (112, 34)]
    full = []
    for i, p in enumerate(pts):
        q = pts[(i + 1) % len(pts)]
        full += [p, ((p[0] + q[0]) / 2 * .9 + 20, (p[1] + q[1]) / 2 * .9 + 18, .4)]
    def dapples():
        rnd = random.Random(4)
        for k in range(15):
            x, y = rnd.randint(60, 330), rnd.randint(60, 310)
            c.line(f'M{x} {y}q14 -12 28 0q14 -12 28 0', 7, '#A9DDA0' if y < 190 else '#5E9F74', .6)
    c.form(smooth(full, k=.42), '#80C28A', 3.5, (8, 22), ink=INK, deep=.28, inside=dapples)
    c.save()


def branch():
    """Blossoms that hang into the screen's upper corners."""
    w, h = 430, 300
    c = Piece('branch', w, h)
    rnd = random.Random(8)
    c.line('M-20 34Q150 40 268 112T396 176M130 52Q170 110 176 186M-10 90Q60 120 84 196', 17, INK)
    c.line('M-20 32Q150 38 268 110T396 174M130 50Q170 108 176 184M-10 88Q60 118 84 194', 10, '#C08A66')
    spots = [(20, 40), (84, 50), (150, 60), (206, 84), (262, 116), (316, 146), (370, 164), (160, 128), (178, 186), (50, 128), (84, 196), (10, 100), (234, 60), (110, 100)]
    for k, (x, y) in enumerate(spots):
        for s in (-1, 1):
            a = rnd.uniform(.5, 1.3) * s + .3
            tx, ty = x + 46 * math.cos(a), y + 46 * math.sin(a)
            px, py = -(ty - y) * .34, (tx - x) * .34
            c.form(smooth([(x, y, .3), ((x + tx) / 2 + px, (y + ty) / 2 + py), (tx, ty, .3), ((x + tx) / 2 - px, (y + ty) / 2 - py)]), LEAVES[k % 3], 3.5, (2, 4), ink=INK, deep=.2)
    for k, (x, y) in enumerate(spots):
        bloom(c, x + rnd.randint(-8, 8), y + rnd.randint(-6, 8), 20 + k % 3 * 3, ('#FFB3C8', '#FFD0DC', '#FFFDF7')[k % 3], k * .9)
    c.save()


def sign():
    """Hangs beside the diner's door and swings. The arm is a picture of its own."""
    c = Piece('sign_arm', 190, 60)
    c.form(box(6, 6, 16, 48, 6), '#5E9A8A', 3.5, (1, 3), ink=INK)
    c.form(box(18, 14, 162, 13, 6), '#5E9A8A', 3.5, (1, 4), ink=INK)
    c.line('M24 46Q60 46 74 28', 9, INK); c.line('M24 46Q60 46 74 28', 4, '#7DB9A8')
    c.save()
    c = Piece('sign', 150, 176)
    c.line('M45 4V44M105 4V44', 8, INK); c.line('M45 4V44M105 4V44', 3, '#D9C6A8')
    c.form(oval(75, 102, 68), '#EF7A66', 4, (3, 9), ink=INK)
    c.form(oval(75, 102, 53), '#FFF4DC', 0, (-2, -6), deep=.2)
    c.at(0, 4)                                          # a cup of coffee
    c.line('M98 88q24 -4 22 14t-30 16', 13, COCOA); c.line('M98 88q24 -4 22 14t-30 16', 6, '#FFFDF7')
    c.form(smooth([(42, 80, .3), (102, 80, .3), (98, 112), (84, 128, .6), (60, 128, .6), (46, 112)]), '#FFFDF7', 4, (2, 6), deep=.3)
    c.flat(box(45, 96, 54, 10, 0), SKY)
    c.line('M60 70q-7 -8 0 -15t0 -14M80 70q-7 -8 0 -15t0 -14', 5, '#E0936F')
    c.end().save()


def small():
    c = Piece('steam', 120, 120)
    for x, y, r in ((44, 70, 36), (76, 66, 38), (58, 42, 34)):
        c.halo(x, y, r, '#FFFDF7', .85)
    c.save()
    c = Piece('curl', 44, 110)                          # rises from hot food
    c.line('M22 102C4 84 40 66 22 48S30 20 22 8', 13, '#FFFDF7', .95)
    c.save()
    c = Piece('sparkle', 72, 72)
    c.flat('M36 2C39 24 48 33 70 36C48 39 39 48 36 70C33 48 24 39 2 36C24 33 33 24 36 2Z', '#FFFBE6'); c.save()
    c = Piece('petal', 30, 24)
    c.form(smooth([(3, 13, .3), (14, 3), (27, 8), (24, 19), (12, 21)]), '#FFC2D2', 0, (1, 3), deep=.16).save()


def bird():
    """Seen from the side; the wing is a picture of its own, so that it can beat."""
    c = Piece('bird', 92, 78)
    c.form(smooth([(8, 44, .3), (28, 40), (38, 18), (58, 8), (74, 20), (74, 44), (58, 64), (34, 64), (20, 54)]), '#6FBFE6', 4, (2, 5), inside=lambda: c.flat(oval(66, 52, 22, 20), '#FFF4DF'))
    c.form(poly([(73, 24), (89, 30), (74, 36)], 3), '#FFB938', 3.5, (0, 3))
    c.flat(oval(61, 25, 5.5), COCOA); c.flat(oval(59, 23, 2), '#FFF')
    c.line('M44 66v8M54 66v8', 4, COCOA)
    c.save()
    c = Piece('bird_wing', 48, 40)
    c.form(smooth([(43, 10), (30, 6), (5, 22, .3), (12, 31), (28, 34), (42, 24)]), '#4BA3D0', 4, (2, 5)).save()


if __name__ == '__main__':
    sky(); clouds(); rays(); far(); shop_left(); shop_right(); diner(); lit(); door()
    ground(); planter('planter', 640, 1); lamp(); tree(); branch(); sign(); small(); bird()
