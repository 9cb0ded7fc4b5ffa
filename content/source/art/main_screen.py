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

# What can be upgraded
STEAM = line("M52 34C44 26 58 20 52 10M74 34C66 26 80 20 74 10", "$ash-dark", 5)
UPGRADES = {
    "teapot": line("M94 56C124 50 124 94 96 92M34 84C18 80 20 60 10 52", "$sky-dark", 11)
    + thing("honey", 'circle cx="64" cy="30" r="9"', edge=5)
    + thing("sky", 'path d="M40 110C18 84 28 40 64 40C100 40 110 84 88 110Z"')
    + shine("M44 72Q46 58 56 53", 7),
    "oven": thing("tomato", 'rect x="16" y="16" width="96" height="98" rx="14"')
    + thing("honey", 'rect x="32" y="54" width="64" height="44" rx="8"', edge=5)
    + line("M36 35H37M64 35H65M91 35H92", "#FFFFFF", 12),
    "tea": STEAM
    + line("M94 60C122 56 120 92 88 90M20 114H104", "$basil-dark", 9)
    + thing("basil", 'path d="M22 48H100C100 86 86 106 61 106C36 106 22 86 22 48Z"')
    + shine("M36 62Q37 80 46 89", 7),
    "cake": thing("wood", 'rect x="16" y="52" width="96" height="60" rx="10"')
    + line("M22 90H106", "$paper", 8)
    + line("M22 56H106", "$paper-light", 20)
    + thing("tomato", 'circle cx="64" cy="34" r="13"', edge=5),
    "berries": thing("basil", 'path d="M64 48C52 24 72 10 98 14C98 38 86 50 64 48Z"', edge=5)
    + "".join(thing("tomato", f'circle cx="{x}" cy="{y}" r="23"') for x, y in ((40, 66), (88, 70), (62, 95))),
}
for name, body in UPGRADES.items():
    write(f"../bundles/upgrades_rido/upgrades/{name}", 128, 128, body)
