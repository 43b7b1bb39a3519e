/*
 * Paints eight outdoor pictures, one per exported function, with small private helpers for the
 * animals, flying things and ruins. Each scene starts with the sky and works from the far distance
 * to the foreground, so later shapes cover the feet and edges of earlier ones. Placement is tied
 * to the sheet's focus and width, and variation is drawn from its shared random source in call
 * order. Several scenes raise width / 480 to a power below one, so wider sheets get more items but
 * not in full proportion. Where the palette's tone is "night", three of the scenes add stars.
 */
import { figure } from "../figures"
import {
    birds,
    cloud,
    grass,
    peaks,
    petals,
    pines,
    ranges,
    ridge,
    scattered,
    snowfall,
    stars,
    streaks,
    sun,
} from "../landscape"
import { mix, type Palette } from "../palettes"
import type { Sheet } from "../sheet"

export function mountainPath(sheet: Sheet, palette: Palette) {
    const { random, focus } = sheet
    sheet.background(palette.sky, 460)
    if (palette.tone === "night") stars(sheet, 300, palette.light)
    sun(sheet, focus + random.between(-90, 90), random.between(190, 290), random.between(44, 100), palette)
    // The far colour is blended with the last sky colour so that the peaks look hazier than the
    // ranges drawn over them.
    peaks(sheet, 430, random.between(170, 250), mix(palette.far, palette.sky.at(-1) ?? palette.far, 0.3), palette.light)
    streaks(sheet, 330, 420, palette.light, 4)
    ranges(sheet, palette, 420, 530, 3)
    // The two numbers passed last bracket the focus by 60 on each side, the spot where the figure
    // is placed.
    pines(sheet, 566, 120, mix(palette.near, palette.ink, 0.5), 12, [focus - 60, focus + 60])
    // Drawn after the pines and before the figure, so the ground covers the trees but not the
    // walker standing at 598.
    ridge(sheet, 600, 30, palette.ink, 120)
    figure(sheet, focus, 598, random.between(90, 190), {
        color: palette.ink,
        accent: palette.accent,
        carries: random.pick(["staff", "suitcase"]),
    })
}

export function layeredValley(sheet: Sheet, palette: Palette) {
    const { random, focus } = sheet
    sheet.background(palette.sky, 400)
    sun(sheet, focus, random.between(200, 260), random.between(70, 120), palette)
    ranges(sheet, palette, random.between(270, 320), 620, random.integer(5, 7))
    birds(sheet, focus, 190, 6, palette.near)
    // In 60% of pictures a small house stands at 540. The ranges reach down to 620 and are already
    // drawn, so it sits on top of them.
    if (random.chance(0.6)) {
        const x = focus + random.between(-120, 120)
        sheet.placed(x, 540, 0.8, () => {
            sheet.path("M-40 0V-36L0-64L40-36V0z", palette.ink)
            sheet.path("M-10-30H10V-12H-10z", palette.light)
        })
    }
}

export function woodland(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    const haze = palette.sky.at(-1) ?? palette.light
    sheet.background([palette.far, mix(palette.far, haze, 0.7), haze])
    sheet.glow(focus, 330, 330, palette.light, 0.8)
    // The share stands for nearness and drives colour, spacing and thickness together. At 0.15
    // trunks are about 11 to 14 thick; at 0.8 they are about 24 to 38, darker and further apart.
    // The order must stay far to near.
    for (const share of [0.15, 0.45, 0.8]) {
        const color = mix(mix(haze, palette.far, 0.5), palette.ink, share)
        const trunks: string[] = []
        for (let x = random.between(-20, 30); x < width; x += random.between(36, 110) * (0.7 + share)) {
            // The two nearer layers keep 78 units clear on each side of the focus so trunks do not
            // stand over the subject. The loop still advances x on a skip, and the farthest layer
            // is left unbroken.
            if (share > 0.4 && Math.abs(x - focus) < 78) continue
            const thick = Math.round(8 + share * 34 * random.between(0.6, 1.1))
            const left = Math.round(x)
            // The right edge swings out on its way down, making the base 1.3 times the top width:
            // a trunk 30 thick ends 39 wide.
            trunks.push(
                `M${left} 640q${thick * 0.3}-300 0-640h${thick}q${-Math.round(thick * 0.2)} 340 ${Math.round(thick * 0.3)} 640z`,
            )
            const branch = random.integer(90, 330)
            // A tapering branch that reaches 26 further left than the trunk is thick, closed back
            // against the trunk's left edge.
            trunks.push(`M${left} ${branch}l${-thick - 26}-46l${thick + 26} 32z`)
        }
        sheet.path(trunks.join(""), color)
        // Each layer gets its own ground, at 532, 556 and 584, covering the feet of its trunks
        // before the next layer is drawn.
        ridge(sheet, 520 + share * 80, 26, color, 90)
    }
    // At width 480 the count is 44; at 960 it is about 71 rather than 88. The band from -20 to 120
    // puts the foliage over the tops of the trunks.
    const leaves = scattered(sheet, 44 * (width / 480) ** 0.7, -20, 120)
    sheet.marks(leaves, mix(palette.near, palette.ink, 0.4), 62, { opacity: 0.9 })
    sheet.marks(scattered(sheet, 24, 100, 600), palette.light, 5, { opacity: 0.8 })
    if (random.chance(0.45)) deer(sheet, focus, 580, palette)
    else
        figure(sheet, focus, 596, random.between(130, 210), {
            color: palette.ink,
            accent: palette.accent,
            carries: "lantern",
        })
}

function deer(sheet: Sheet, x: number, foot: number, { ink }: Palette) {
    // The outline has its hooves at 0 and grows upward, so the foot argument is the ground line.
    // The explicit turn of 0 is there only to reach the last argument, the coin toss for
    // mirroring.
    sheet.placed(
        x,
        foot,
        1.5,
        () => {
            sheet.path(
                "M-34-52Q0-62 26-54L38-84L34-94L48-92L62-84L60-78L48-76L40-44L34-36L33 0H28L26-32Q0-24-20-30L-26 0H-31L-32-30Q-40-40-34-52z",
                ink,
            )
            sheet.line("M42-92Q38-110 26-116M40-104L46-118M46-92Q54-108 66-110M54-102L52-116", ink, 2.6)
        },
        0,
        sheet.random.chance(0.5),
    )
}

export function snowyVillage(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background(palette.sky, 430)
    if (palette.tone === "night") stars(sheet, 260, palette.light, 0.7)
    peaks(sheet, 420, 210, mix(palette.far, "#ffffff", 0.2), "#ffffff")
    // Night snow takes 45% of the far colour, otherwise 14%, so it does not glare white against a
    // dark sky.
    const snow = mix("#ffffff", palette.far, palette.tone === "night" ? 0.45 : 0.14)
    ridge(sheet, 450, 40, mix(snow, palette.near, 0.3), 130)
    pines(sheet, 462, 120, palette.near, 14)
    // Each house has a slot 130 wide and stays within its middle 60%, so neighbouring centres are
    // at least 52 apart. Width 480 gives four houses and 960 gives seven.
    for (let index = 0; index < 4 * (width / 480) ** 0.8; index++) {
        const x = (index + random.between(0.2, 0.8)) * 130
        sheet.placed(x, 486 + random.between(0, 30), random.between(0.8, 1.2), () => {
            sheet.path("M-40 0V-40H40V0z", palette.ink)
            sheet.path("M-56-36L0-84L56-36Q50-28 40-34L0-66L-40-34Q-50-28-56-36z", "#ffffff")
            sheet.path("M-24-26H-6V-8H-24zM6-26H24V-8H6z", palette.light)
        })
        sheet.glow(x, 474, 70, palette.light, 0.4)
    }
    ridge(sheet, 530, 30, snow, 140)
    figure(sheet, focus, 612, 150, {
        color: palette.ink,
        accent: palette.accent,
        carries: random.pick(["suitcase", "umbrella", "lantern"]),
    })
    // Comes last so the flakes fall in front of the houses and the figure as well.
    snowfall(sheet)
}

/**
 * Puts either kites or an airship above a figure on a hill. The hills follow the flying things, so
 * they hide whatever hangs below the ridge line.
 */
export function hilltopSky(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background(palette.sky)
    const shade = mix(palette.sky[0], "#ffffff", 0.5)
    for (let index = 0; index < 3 * (width / 480) ** 0.7; index++) {
        cloud(sheet, random.next() * width, 400 + random.between(-40, 110), random.between(110, 210), "#ffffff", shade)
    }
    // Drawn once and used twice: it puts the airship right or left of the focus and decides
    // whether the figure is mirrored. With kites it affects only the figure.
    const side = random.chance(0.5)
    if (random.chance(0.5)) kites(sheet, focus, palette)
    else airship(sheet, focus + (side ? 70 : -70), random.between(170, 270), palette)
    ridge(sheet, 560, 50, palette.far, 170)
    ridge(sheet, 600, 40, palette.near, 150)
    grass(sheet, 612, 34, mix(palette.near, palette.ink, 0.4))
    figure(sheet, focus, 604, random.between(130, 190), { color: palette.ink, accent: palette.accent, mirrored: side })
}

/**
 * The strings all end at x, 520. The caller passes the focus and stands its figure there with its
 * feet at 604, so the strings meet at the figure's body.
 */
function kites(sheet: Sheet, x: number, { accent, light, near }: Palette) {
    const { random } = sheet
    for (let index = 0; index < 4; index++) {
        const [kiteX, kiteY] = [x + random.between(-190, 190), random.between(80, 330)]
        sheet.line(
            `M${Math.round(kiteX)} ${Math.round(kiteY)}Q${Math.round(x)} ${Math.round(kiteY + 90)} ${Math.round(x)} 520`,
            light,
            1.4,
            0.7,
        )
        // Placed after its string, so the kite covers the string's end at its centre.
        sheet.placed(
            kiteX,
            kiteY,
            random.between(0.7, 1.3),
            () => {
                sheet.path("M0-40L26 0L0 40L-26 0z", index % 2 ? accent : near)
                // Paints the upper right and lower left quarters over the full diamond, giving a
                // chequered kite.
                sheet.path("M0-40L26 0H0zM0 40L-26 0H0z", light)
            },
            random.between(-30, 40),
        )
    }
}

/**
 * Drawn around its own centre and tilted by up to 8 degrees either way. The struts run from 40 to
 * 54 to bridge the hull and the cabin, which starts at 50.
 */
function airship(sheet: Sheet, x: number, y: number, { accent, light, ink, near }: Palette) {
    sheet.placed(
        x,
        y,
        1.2,
        () => {
            sheet.path("M-110 0Q-60-50 10-48Q80-46 112 0Q80 42 10 44Q-60 46-110 0z", accent)
            sheet.path("M-110 0Q-60-16 10-16Q80-14 112 0Q80 14 10 14Q-60 14-110 0z", light, { opacity: 0.8 })
            sheet.path("M-100-4L-134-34L-124 0L-134 34z", near)
            sheet.path("M-26 50H44L34 72H-18z", ink)
            sheet.line("M-20 40V54M36 40V54", ink, 3)
        },
        sheet.random.between(-8, 8),
    )
}

export function flowerField(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background(palette.sky, 400)
    sun(sheet, focus + random.between(-110, 110), random.between(160, 300), random.between(40, 90), palette)
    ranges(sheet, palette, 350, 410, 3)
    sheet.rectangle(0, 410, width, 230, sheet.gradient([mix(palette.near, palette.far, 0.4), palette.near], 410, 640))
    // Rows move down the field while their flowers get fewer and larger: base counts 40, 33, 26,
    // 19 and sizes 6, 11, 16, 21. That is what gives the flat field its depth.
    for (let row = 0; row < 4; row++) {
        const color = row % 2 ? palette.accent : mix(palette.accent, palette.light, 0.55)
        sheet.marks(
            scattered(sheet, (40 - row * 7) * (width / 480) ** 0.7, 420 + row * 46, 460 + row * 50),
            color,
            6 + row * 5,
        )
    }
    figure(sheet, focus, 590, random.between(180, 240), { color: palette.ink, accent: palette.light })
    // These large flowers come after the figure, so they can overlap it and read as the
    // foreground.
    for (const [x, y] of scattered(sheet, 13 * (width / 480) ** 0.8, 560, 640)) {
        sheet.placed(
            x,
            y,
            random.between(0.7, 1.3),
            () => {
                // The stem hangs down from the blossom's centre, so it is drawn first and the
                // petals hide its upper end.
                sheet.path("M-2 0H2V90H-2z", palette.ink)
                sheet.path(
                    "M0 0Q-26-12-14-30Q0-44 0-18Q0-44 14-30Q26-12 0 0Q22 10 8 24Q-4 26 0 0Q-10 28-20 14Q-24 4 0 0z",
                    palette.accent,
                )
                sheet.circle(0, -2, 6, palette.light)
            },
            random.between(-20, 20),
        )
    }
    petals(sheet, [palette.accent, palette.light], 20)
}

export function dunes(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background(palette.sky, 430)
    if (palette.tone === "night") stars(sheet, 320, palette.light)
    sun(sheet, focus + random.between(-60, 60), random.between(180, 300), random.between(60, 110), palette)
    // Ruins go in before the dunes so the sand can overlap their base.
    if (random.chance(0.5)) ruins(sheet, focus + random.pick([-130, 130]), 440, palette)
    // Every dune is filled down to 640 and the next starts 50 lower, so each covers the lower part
    // of the one before. Dividing by 3 takes the colour from fully far at layer 0 to fully near at
    // layer 3.
    for (let layer = 0; layer < 4; layer++) {
        const y = 430 + layer * 50
        const crest = focus + random.between(-180, 180)
        const color = mix(palette.far, palette.near, layer / 3)
        sheet.path(
            `M0 ${y + 30}Q${Math.round(crest - 130)} ${y + 24} ${Math.round(crest)} ${y - 22}Q${Math.round(crest + 90)} ${y + 36} ${width} ${y + 10}V640H0z`,
            color,
        )
        // Shades the slope right of the crest. It repeats the crest point and right-hand curve of
        // the path above, so a change to one must be made to both or the shadow leaves the dune.
        sheet.path(
            `M${Math.round(crest)} ${y - 22}Q${Math.round(crest + 90)} ${y + 36} ${width} ${y + 10}V640H${Math.round(crest + 20)}Q${Math.round(crest - 40)} ${y + 60} ${Math.round(crest)} ${y - 22}z`,
            palette.ink,
            { opacity: 0.2 },
        )
    }
    const walkers = random.integer(1, 4)
    for (let index = 0; index < walkers; index++) {
        // Each walker behind the leader is 44 to the right, 4 lower and 10 smaller. The fourth
        // stands at focus + 82 with size 66. Only the leader carries a staff; for the others the
        // spread of false adds nothing.
        figure(sheet, focus - 50 + index * 44, 560 + index * 4, 96 - index * 10, {
            color: palette.ink,
            accent: palette.accent,
            ...(index === 0 && { carries: "staff" as const }),
        })
    }
}

function ruins(sheet: Sheet, x: number, foot: number, { far, near }: Palette) {
    // Written in relative moves that run from x - 80 to x + 62. The rises and drops cancel out, so
    // the last drop of 212 returns to the foot line; altering one height means correcting that
    // number too.
    sheet.path(`M${x - 80} ${foot}v-190l26-18v70h30v-120l34-26v96h22v-40l30 16v212z`, mix(far, near, 0.3))
}

export function riceTerraces(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background(palette.sky, 360)
    sun(sheet, focus, 200, 60, palette)
    ranges(sheet, palette, 290, 350, 3)
    for (let step = 0; step < 7; step++) {
        // The squared term widens the steps towards the viewer: edges fall at 350, 369, 398, 437,
        // 486, 545 and 614, with gaps growing from 19 to 69.
        const y = 350 + step * step * 5 + step * 14
        // Held in a variable because the fill and its outline must follow the same curve.
        const bend = Math.round(random.between(-40, 40))
        sheet.path(
            `M0 ${y}Q${width / 2} ${y + bend} ${width} ${y - 8}V640H0z`,
            mix(palette.sky.at(-1) ?? palette.light, palette.far, 0.2 + step * 0.1),
        )
        sheet.line(
            `M0 ${y}Q${width / 2} ${y + bend} ${width} ${y - 8}`,
            mix(palette.near, palette.ink, 0.3),
            3 + step * 1.4,
        )
    }
    figure(sheet, focus + random.between(-90, 90), 596, 150, {
        color: palette.ink,
        accent: palette.accent,
        carries: "umbrella",
    })
    birds(sheet, focus, 250, 8, palette.ink)
}
