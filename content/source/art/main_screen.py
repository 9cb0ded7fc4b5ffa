"""What lies in front of the room: the tabs, the frame of the avatar, and what tutorials and upgrades draw."""
from drawing import line, write
from icons import shine, thing
from kitchen import ellipse, group, jar, leaf, pot, tomato
from widgets import GLEAM, sliced

write(
    "icons/home",
    128,
    128,
    '<path d="M26 58V108Q26 116 34 116H94Q102 116 102 108V58L64 26Z" fill="$paper-light" stroke="$wood-dark" stroke-width="7"/>'
    + thing("sky", 'path d="M52 116V84A12 12 0 0 1 76 84V116Z"', edge=6)
    + thing("tomato", 'path d="M64 10L120 58L108 71L64 34L20 71L8 58Z"')
    + shine("M36 46L56 29", 5),
)
write(
    "icons/upgrade",
    128,
    128,
    thing("basil", 'path d="M64 10L114 64H86V110Q86 116 80 116H48Q42 116 42 110V64H14Z"') + shine("M38 53L60 29", 7),
)

sliced("ui/tab", 32, [("$wood-dark",), ("url(#wood)", 4), ("none", 9, 0, 0, GLEAM)])
sliced("ui/tab-chosen", 32, [("$honey-dark",), ("$paper-light", 5), ("$paper", 14)])
write("ui/circle", 256, 256, '<circle cx="128" cy="128" r="120" fill="none" stroke="#FFFFFF" stroke-width="10"/>')
write("ui/arrow", 64, 64, line("M10 32H52M34 12L54 32L34 52", "#FFFFFF", 11))
write(
    "kitchen/pantry",
    720,
    440,
    ellipse(360, 396, 700, 70, "$ink", 0.1)
    + group(360, 396, pot(230), 0.95)
    + group(130, 400, jar(170, "honey"))
    + group(590, 336, tomato(150))
    + group(470, 412, leaf(110), turn=-10),
)
