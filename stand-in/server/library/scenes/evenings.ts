/*
 * Paints evening scenes onto a sheet, from the sky in the back to the figures in front. Later
 * shapes cover earlier ones, so the order of the calls is the order of depth. Subjects are placed
 * relative to the sheet's focus, while heights are mostly fixed numbers that end at 640, the lower
 * edge. The palette gives the colors apart from a few fixed pale ones, and the sheet's random
 * source varies positions, sizes and extras.
 */
import { figure } from "../figures"
import { city, grass, petals, ranges, ridge, scattered, sea, snowfall, stars, sun, wires } from "../landscape"
import { mix, type Palette } from "../palettes"
import type { Sheet } from "../sheet"

/** A country road in the evening, with a bus shelter and a vending machine. */
export function busStop(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background(palette.sky, 480)
    stars(sheet, 360, palette.light, 1.3)
    ranges(sheet, palette, 370, 450, 3)
    wires(sheet, mix(palette.near, palette.ink, 0.5), 200)
    sheet.rectangle(0, 540, width, 100, mix(palette.near, palette.ink, 0.6))
    sheet.rectangle(0, 582, width, 5, palette.light, 0.5)
    const x = focus + random.between(-40, 20)
    sheet.glow(x + 60, 470, 250, palette.light, 0.7)
    // Light from the vending machine on the ground. The upper edge has the machine's width, from x
    // + 30 to x + 104, and the shape widens to 220 towards the viewer.
    sheet.polygon(
        [
            [x + 30, 548],
            [x + 104, 548],
            [x + 190, 640],
            [x - 30, 640],
        ],
        palette.light,
        0.3,
    )
    // The paths inside are relative to (x, 550), so 0 is the ground and negative heights go up.
    sheet.placed(x, 550, 1, () => {
        sheet.path("M-150-190H20L34-172H-160zM-146-172H-136V0H-146zM0-172H10V0H0z", palette.ink)
        sheet.path("M-132-60H-6V-48H-132zM-122-48H-114V0H-122zM-24-48H-16V0H-24z", palette.ink)
        sheet.path("M30-140H104V0H30z", palette.accent)
        sheet.path("M38-130H96V-62H38z", "#fffbe8")
        sheet.line(
            "M46-118V-102M58-118V-102M70-118V-102M82-118V-102M46-90V-74M58-90V-74M70-90V-74M82-90V-74",
            palette.near,
            7,
        )
        sheet.path("M40-40H94V-18H40z", palette.ink)
    })
    // The offset keeps the figure under the roof, which reaches from x - 160 to x + 34.
    figure(sheet, x - random.between(40, 100), 552, 130, {
        color: palette.ink,
        accent: palette.accent,
        carries: random.pick(["suitcase", "umbrella"]),
    })
    if (random.chance(0.3)) snowfall(sheet)
}

/**
 * Paints fireworks over a city by the sea, with two people watching. The bursts come first, so
 * that the skyline can cover low sparks.
 */
export function fireworks(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background([palette.sky[0], palette.sky[1] ?? palette.near, palette.near], 560)
    const colors = [palette.accent, palette.light, palette.sky.at(-1) ?? palette.light]
    // Offset from the focus, height and radius of each burst. The outer ones matter for wide
    // sheets only.
    const bursts = [
        [0, random.between(240, 290), 150],
        [-150, 130, 80],
        [150, 380, 90],
        [-170, 400, 60],
        [330, 200, 130],
        [-380, 230, 140],
        [-680, 180, 110],
    ] as const
    for (const [index, [x, y, radius]] of bursts.entries()) {
        // Skips bursts whose center is more than 100 outside the sheet. With a width of 480 and
        // the focus at 240, the offset 330 gives 570 and stays, while -380 gives -140 and is left
        // out. The index still counts skipped bursts, so the others keep their colors at every
        // width.
        if (focus + x < -100 || focus + x > width + 100) continue
        const color = colors[index % 3] ?? palette.light
        sheet.glow(focus + x, y, radius * 1.5, color, 0.4)
        for (const ring of [1, 0.66, 0.36]) {
            // Smaller rings get fewer sparks, so that they don't crowd: 32, 23 and 15 from the
            // outside in.
            const count = Math.round(26 * ring + 6)
            const sparks = Array.from({ length: count }, (_, spark) => {
                const angle = (spark / count) * Math.PI * 2
                const [dx, dy] = [Math.cos(angle) * radius * ring, Math.sin(angle) * radius * ring]
                // A spark covers the outer 28% of its ring's radius. Its outer end is 5 lower, as
                // if it had begun to fall.
                return `M${Math.round(focus + x + dx * 0.72)} ${Math.round(y + dy * 0.72)}L${Math.round(focus + x + dx)} ${Math.round(y + dy + 5)}`
            })
            sheet.line(sparks.join(""), ring === 0.66 ? palette.light : color, 3.4)
        }
    }
    city(sheet, 520, 70, mix(palette.near, palette.ink, 0.5), [palette.light], 0.7)
    sea(sheet, 520, [palette.near, palette.ink], palette.accent, focus)
    // The ground in front covers the lower part of the sea, and both figures stand on it.
    sheet.rectangle(0, 606, width, 34, palette.ink)
    figure(sheet, focus - 30, 612, 150, { color: palette.ink, accent: palette.accent })
    figure(sheet, focus + 30, 612, 136, { color: palette.ink, accent: palette.light })
}

/**
 * Paints a classroom with someone in front of the windows. The view outside must be finished
 * before the wall, which is painted over it and leaves the windows open.
 */
export function classroom(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    const wall = mix(palette.near, palette.far, 0.3)
    sheet.background(palette.sky, 420)
    sun(sheet, focus + 90, 250, 54, palette)
    ranges(sheet, palette, 370, 410, 2)
    const frames = Array.from(
        { length: Math.ceil(width / 150) + 1 },
        (_, index) => `M${index * 150 - 12} 150h14v270h-14z`,
    )
    sheet.ground = wall
    // The two wall parts leave a gap from 170 to 410. The frames run from 150 to 420, so they
    // overlap the wall at both ends and divide the gap every 150.
    sheet.path(`M0 0H${width}V170H0zM0 410H${width}V640H0z${frames.join("")}`, wall)
    // Curtains hang in front of the windows, 70 wide at the top and 94 at the bottom.
    for (let x = random.between(-60, 20); x < width; x += 300) {
        sheet.path(`M${Math.round(x)} 160h70q-6 130 24 250h-94z`, "#fff8ea", { opacity: 0.85 })
    }
    // Patches of light on the floor, with the same spacing of 150 as the window frames. They lean
    // to the left as they come closer.
    for (let index = 0; index < width / 130; index++) {
        const x = index * 150 - 20
        sheet.polygon(
            [
                [x, 470],
                [x + 90, 470],
                [x + 10, 640],
                [x - 120, 640],
            ],
            palette.light,
            0.2,
        )
    }
    // The back row is smaller and stands higher, at 520, and the front row stands at 620. The
    // different starts and steps keep the desks from lining up.
    for (const [row, scale] of [0.75, 1.1].entries()) {
        for (let x = row ? -20 : 40; x < width; x += 160 * scale) {
            // A desk is 100 wide before scaling, so its center is x + 50 * scale. The front row
            // leaves out desks with a center less than 66 from the focus, which makes room for the
            // figure.
            if (Math.abs(x + 50 * scale - focus) < 60 * scale && row) continue
            sheet.placed(x, 520 + row * 100, scale, () => {
                sheet.path("M0-60H100V-50H0zM8-50H14V10H8zM86-50H92V10H86zM20-50H80V-34H20z", palette.ink)
            })
        }
    }
    figure(sheet, focus, 616, 250, { color: palette.ink, accent: palette.accent })
}

/** A steep street that leads down to the sea. */
export function slopeToTheSea(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background(palette.sky, 380)
    sun(sheet, focus + random.between(-70, 70), random.between(170, 260), random.between(40, 70), palette)
    sea(sheet, 350, [mix(palette.far, palette.light, 0.3), palette.far], "#ffffff", focus)
    sheet.polygon(
        [
            [focus - 40, 430],
            [focus + 40, 430],
            [focus + 230, 640],
            [focus - 230, 640],
        ],
        mix(palette.near, palette.light, 0.35),
    )
    // The gaps grow from 38 to 54 towards the viewer, which makes the street look steep and long.
    sheet.marks(
        [
            [focus, 448],
            [focus, 486],
            [focus, 540],
        ],
        palette.light,
        6,
        { length: 22 },
    )
    const walls = mix(palette.near, palette.ink, 0.35)
    // Fills the sides of wide sheets beyond the houses. The outermost house ends 416 from the
    // focus, so it overlaps the wall by 26. On narrow sheets the width would be negative, so it is
    // limited to 0.
    sheet.rectangle(0, 0, Math.max(0, focus - 390), 640, walls)
    sheet.rectangle(focus + 390, 0, Math.max(0, width - focus - 390), 640, walls)
    for (const side of [-1, 1]) {
        // Goes from the farthest house to the nearest, so that near ones cover far ones. House 0
        // starts 44 from the focus with its top around 356, house 4 starts at 324 with its top
        // around 108. Houses are 92 wide but only 70 apart, so no gap shows between them.
        for (let house = 0; house < 5; house++) {
            const near = focus + side * (44 + house * 70)
            const far = near + side * 92
            const top = 356 - house * 62
            sheet.polygon(
                [
                    [near, top + 24],
                    [far, top - 18],
                    [far, 640],
                    [near + side * 20, 450 + house * 64],
                ],
                mix(palette.near, palette.ink, 0.2 + (house % 2) * 0.3),
            )
            sheet.polygon(
                [
                    [near - side * 14, top + 30],
                    [far + side * 6, top - 20],
                    [far + side * 6, top - 50],
                    [near + side * 8, top - 4],
                ],
                house % 2 ? palette.accent : palette.far,
            )
            sheet.marks(
                [
                    [near + side * 42, top + 50],
                    [near + side * 66, top + 42],
                ],
                palette.light,
                13,
                { length: 18, round: false },
            )
        }
    }
    if (random.chance(0.6)) wires(sheet, palette.ink, 130)
    figure(sheet, focus + random.between(-26, 26), 596, random.between(160, 200), {
        color: palette.ink,
        accent: palette.accent,
    })
    if (random.chance(0.4)) petals(sheet, [palette.light, palette.accent], 24)
}

/** A large tree with someone waiting under it. */
export function greatTree(sheet: Sheet, palette: Palette) {
    const { random, focus } = sheet
    sheet.background(palette.sky, 560)
    if (palette.tone === "night") stars(sheet, 480, palette.light)
    sun(sheet, focus + random.between(-60, 60), 330, random.between(120, 170), palette)
    ridge(sheet, 560, 40, palette.far, 140)
    const crown = random.chance(0.5) ? palette.accent : mix(palette.near, palette.far, 0.3)
    // The tree stands 60 to one side of the focus and the figure 30 to the other. With the focus
    // at 240 and side 1, that is 300 and 210.
    const side = random.pick([-1, 1])
    const x = focus + side * 60
    sheet.path(
        `M${x - 24} 610Q${x - 6} 480 ${x - 40} 350L${x - 90} 290L${x - 80} 284L${x - 16} 330L${x} 250L${x + 12} 252L${x + 16} 340L${x + 80} 270L${x + 88} 278L${x + 26} 390Q${x + 14} 500 ${x + 40} 610z`,
        palette.ink,
    )
    // Three layers of leaves, from dark and large to light and small. The share also moves them
    // up, by 0, 7.7 and 15.4, so the crown looks lit from above.
    for (const share of [0, 0.35, 0.7]) {
        const leaves = Array.from({ length: 16 }, () => {
            const angle = random.next() * Math.PI * 2
            // The square root spreads the leaves evenly over the ellipse. Without it, they would
            // gather in the center.
            const reach = Math.sqrt(random.next())
            return [x + Math.cos(angle) * reach * 150, 262 + Math.sin(angle) * reach * 76 - share * 22] as const
        })
        sheet.marks(
            leaves,
            mix(crown, share < 0.3 ? palette.ink : palette.light, Math.abs(share - 0.3)),
            66 - share * 34,
        )
    }
    // The ground comes after the trunk, so that it can cover the trunk's foot at 610.
    ridge(sheet, 606, 20, mix(palette.near, palette.ink, 0.5), 160)
    grass(sheet, 606, 24, palette.ink)
    figure(sheet, x - side * 90, 606, random.between(120, 160), { color: palette.ink, accent: palette.accent })
    sheet.marks(scattered(sheet, 24, 300, 610), crown, 6, { length: 4, slant: 5 })
}
