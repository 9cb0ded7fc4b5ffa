"""Whom players can be: the company of a kitchen."""
from drawing import box, fill, line, write
from icons import shine, thing
from kitchen import ellipse, group, leaf, path, stem


def face(x, y, size=1.0, mouth="M-13 18C-6 27 6 27 13 18"):
    """Around the tip of the nose."""
    eyes = "".join(
        ellipse(s * 27, 0, 15, 20, "$ink") + ellipse(s * 27 - 2, -4, 6, 7, "#FFFFFF") for s in (-1, 1)
    )
    cheeks = "".join(ellipse(s * 46, 18, 24, 15, "$tomato-light", 0.6) for s in (-1, 1))
    return group(x, y, cheeks + eyes + line(mouth, "$ink", 6), size)


def ears(x, y, color, radius):
    return "".join(
        thing(color, f'circle cx="{128 + s * x}" cy="{y}" r="{radius}"')
        + ellipse(128 + s * x, y + 2, radius, radius, "$tomato-light", 0.7)
        for s in (-1, 1)
    )


CHARACTERS = (
    (
        "sky",
        thing(
            "tomato",
            'path d="M128 68C178 46 224 82 222 136C220 190 180 222 128 222C76 222 36 190 34 136C32 82 78 46 128 68Z"',
        )
        + group(128, 70, stem(110))
        + face(128, 140, 1.15)
        + shine("M52 126C54 108 62 98 74 92", 11),
    ),
    (
        "basil",
        thing("honey", 'path d="M48 120L44 40Q46 28 58 36L98 66H158L198 36Q210 28 212 40L208 120Z"')
        + path("M58 84L56 52L80 70ZM198 84L200 52L176 70Z", "$tomato-light")
        + thing("honey", 'ellipse cx="128" cy="140" rx="92" ry="80"')
        + line("M128 66V88M106 70L110 88M150 70L146 88M42 134L58 138M214 134L198 138", "$honey-dark", 8)
        + ellipse(128, 172, 78, 54, "$paper-light")
        + face(128, 140, 1.1, "M-16 26C-12 34 -2 34 0 26C2 34 12 34 16 26M0 26V20")
        + path(
            "M118 154H138L128 165Z",
            "$tomato-dark",
            'stroke="$tomato-dark" stroke-width="4" stroke-linejoin="round"',
        )
        + line("M30 158L66 164M30 184L66 178M226 158L190 164M226 184L190 178", "$honey-dark", 5),
    ),
    (
        "honey",
        line("M62 112C18 106 18 184 66 180", "$sky-dark", 27)
        + line("M62 112C18 106 18 184 66 180", "$sky", 13)
        + thing("sky", 'path d="M186 168C214 168 196 108 232 104L240 116C224 132 230 194 184 200Z"')
        + thing(
            "sky",
            'path d="M128 76C186 76 206 116 206 150C206 190 180 216 160 220H96C76 216 50 190 50 150C50 116 70 76 128 76Z"',
        )
        + thing("sky", 'path d="M80 82C84 58 172 58 176 82Q128 96 80 82Z"')
        + thing("tomato", 'circle cx="128" cy="52" r="13"')
        + face(126, 144, 1.1)
        + shine("M68 138C70 122 76 114 84 108", 10),
    ),
    (
        "sky",
        "".join(group(128, 72, leaf(64), turn=turn) for turn in (205, 238, 270, 302, 335))
        + '<path d="M128 62C186 58 202 96 190 142C180 188 150 236 128 236C106 236 76 188 66 142C54 96 70 58 128 62Z" fill="#F58B2E" stroke="#B35410" stroke-width="7"/>'
        + line("M70 168L92 172M186 152L168 156M108 212L124 214", "#B35410", 6, 0.7)
        + face(128, 120, 1.05)
        + shine("M78 112C78 96 84 86 94 82", 10),
    ),
    (
        "tomato",
        thing("basil", 'path d="M92 130H164L158 224Q156 236 144 236H112Q100 236 98 224Z"')
        + path("M95.5 133H160.5L154.5 223Q153 232 144 232H112Q103 232 101.5 223Z", "$basil-light")
        + thing(
            "basil",
            'path d="M72 150C36 156 22 112 50 96C36 62 74 40 98 56C106 22 154 22 162 56C186 40 220 62 206 96C234 112 220 156 184 150'
            'C172 164 152 160 146 150C138 160 118 160 110 150C104 160 84 164 72 150Z"',
        )
        + "".join(
            ellipse(x, y, 17, 12, "$basil-light")
            for x, y in ((84, 76), (126, 56), (168, 74), (60, 118), (194, 120))
        )
        + face(128, 112, 1.1),
    ),
    (
        "basil",
        thing(
            "paper",
            'path d="M84 130H172C172 160 188 186 182 214Q178 234 156 234H100Q78 234 74 214C68 186 84 160 84 130Z"',
        )
        + thing(
            "tomato",
            'path d="M26 138C26 74 74 30 128 30C182 30 230 74 230 138Q230 152 212 152H44Q26 152 26 138Z"',
        )
        + "".join(
            ellipse(x, y, w, w * 0.8, "$paper-light")
            for x, y, w in ((92, 78, 42), (158, 62, 30), (184, 112, 40), (126, 122, 28), (58, 122, 26))
        )
        + face(128, 184, 0.95),
    ),
    (
        "tomato",
        thing("sky", 'path d="M70 236L96 190H160L186 236Z"')
        + thing(
            "paper",
            'path d="M128 26C176 26 206 94 206 142C206 182 172 208 128 208C84 208 50 182 50 142C50 94 80 26 128 26Z"',
        )
        + path(
            "M128 31C172 31 201 96 201 140C201 178 170 203 128 203C96 203 70 190 60 166C150 180 170 110 128 31Z",
            "#FFFFFF",
            'fill-opacity="0.7"',
        )
        + thing(
            "sky", 'path d="M44 166C80 184 176 184 212 166C212 200 180 220 128 220C76 220 44 200 44 166Z"'
        )
        + face(128, 124, 1.15),
    ),
    (
        "honey",
        line("M46 146H20V166H46M210 146H236V166H210", "$tomato-dark", 16)
        + thing("tomato", 'path d="M42 110H214V196Q214 232 178 232H78Q42 232 42 196Z"')
        + thing("ash", 'path d="M50 94C56 46 200 46 206 94Z"')
        + thing("honey", 'circle cx="128" cy="48" r="14"')
        + thing("ash", 'rect x="30" y="90" width="196" height="22" rx="11"')
        + face(128, 162, 1.15)
        + shine("M60 134V176", 10),
    ),
    (
        "sky",
        group(132, 56, leaf(78), turn=-24)
        + thing(
            "honey",
            'path d="M128 50C144 50 144 62 160 68C206 84 222 118 222 146C222 190 180 214 150 218C140 220 140 234 128 234C116 234 116 220 106 218C76 214 34 190 34 146C34 118 50 84 96 68C112 62 112 50 128 50Z"',
        )
        + "".join(
            ellipse(x, y, 7, 5, "$honey-dark", 0.45)
            for x, y in ((80, 104), (64, 184), (176, 100), (190, 178), (150, 84), (110, 196))
        )
        + face(128, 142, 1.15)
        + shine("M52 138C54 120 62 108 74 100", 11),
    ),
    (
        "basil",
        thing(
            "wood",
            'path d="M60 110C20 104 24 40 84 38H172C232 40 236 104 196 110V212Q196 232 176 232H80Q60 232 60 212Z"',
        )
        + path(
            "M76 98C44 96 46 56 86 54H170C210 56 212 96 180 98V204Q180 216 168 216H88Q76 216 76 204Z",
            "#FFF1D2",
        )
        + path(
            "M98 54H160V76C160 90 144 90 144 78C144 68 130 68 130 80V88C130 100 114 100 114 88V78C114 70 98 72 98 62Z",
            fill("honey"),
        )
        + face(128, 142, 1.1),
    ),
    (
        "honey",
        ears(74, 72, "ash", 42)
        + thing(
            "ash",
            'path d="M128 54C190 54 212 104 204 142C196 184 156 212 128 212C100 212 60 184 52 142C44 104 66 54 128 54Z"',
        )
        + face(128, 122, 1.1, "M-12 46C-4 53 4 53 12 46")
        + thing("tomato", 'circle cx="128" cy="150" r="11"', 5)
        + line("M84 154L48 148M84 166L50 174M172 154L208 148M172 166L206 174", "$ash-dark", 5)
        + thing("honey", 'path d="M70 236V214L176 204Q190 206 190 220V236Z"')
        + "".join(ellipse(x, y, 15, 12, "$honey-dark", 0.6) for x, y in ((106, 224), (140, 219), (168, 226))),
    ),
    (
        "tomato",
        thing(
            "basil",
            'path d="M128 20C164 20 170 66 186 100C206 130 214 150 206 178C196 216 164 236 128 236C92 236 60 216 50 178C42 150 50 130 70 100C86 66 92 20 128 20Z"',
        )
        + path(
            "M128 38C150 38 156 76 170 106C188 134 196 154 188 176C180 204 154 218 128 218C102 218 76 204 68 176C60 154 68 134 86 106C100 76 106 38 128 38Z",
            "#E6EFA0",
        )
        + thing("wood", 'circle cx="128" cy="178" r="29"')
        + shine("M112 174C114 166 118 162 124 161", 7)
        + face(128, 108, 0.95),
    ),
)

for i, (color, body) in enumerate(CHARACTERS, 1):
    write(
        f"../bundles/avatars/avatar_{i}",
        256,
        256,
        box(256, 256, 52, fill(color))
        + ellipse(128, 134, 226, 226, "#FFFFFF", 0.22)
        + group(128, 132, group(-128, -128, body), 0.88),
    )
