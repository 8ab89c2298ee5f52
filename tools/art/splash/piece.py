"""What the splash's drawings share: the diner's drawing kit, and where the pictures go."""
import os, sys
sys.dont_write_bytecode = True
sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), '../diner'))
from kit import *

FOLDER = os.path.join(PROJECT, 'content/art/splash')
OUT = os.path.join(PROJECT, 'out/art/splash')           # previews; git leaves them out


class Piece(Sheet):
    """One picture of the splash."""

    def __init__(self, name, w, h, zoom=1):              # zoom: size on the screen for each unit drawn
        super().__init__(f'{name}.svg', w, h)
        self.zoom = zoom

    def gradient(self, *stops, x1=0, y1=0, x2=0, y2=1):
        """Colours from the top down: (place, colour) or (place, colour, opacity)."""
        return self.fade([(s[0], s[1], s[2] if len(s) > 2 else 1) for s in stops], x1, y1, x2, y2)

    def at(self, x=0, y=0, scale=1, turn=0):
        return self.group(f'transform="translate({n(x)} {n(y)}) rotate({n(turn)}) scale({scale:.4g})"')

    def svg(self):
        size = f'width="{n(self.w * self.zoom)}" height="{n(self.h * self.zoom)}"'
        return super().svg().replace(f'width="{self.w}" height="{self.h}"', size, 1)

    def save(self):
        os.makedirs(FOLDER, exist_ok=True)
        with open(os.path.join(FOLDER, self.path), 'w') as f:
            f.write(self.svg())
