"""Everything on the worktop -> out/art/preview/items.png"""
from compose import worktop

worktop('items', '#CFE6DA')
