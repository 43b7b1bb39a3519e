/*
 * Paints night skies, space and a view above the clouds. Each scene starts with the background and
 * its lights and ends with the things in front, because later shapes cover earlier ones. The two
 * starry scenes finish with the same foreground, and the other two place a small figure in their
 * own surroundings. Positions are relative to the sheet's focus, with random variation.
 */
import { figure } from "../figures"
import { pines, ridge, scattered, stars } from "../landscape"
import { mix, type Palette } from "../palettes"
import type { Sheet } from "../sheet"

export function starTrails(sheet: Sheet, palette: Palette) {
    const { random, focus } = sheet
    sheet.background(palette.sky, 620)
    const [x, y] = [focus + random.between(-50, 50), random.between(210, 300)]
    for (let ring = 0; ring < 26; ring++) {
        // The step is drawn anew for each ring, so the distances between rings are uneven. Ring 10
        // gets a radius from 144 to 184.
        const radius = Math.round(14 + ring * random.between(13, 17))
        // 6.3 is about a full turn in radians, so a trail can start anywhere on its circle.
        const begin = random.next() * 6.3
        const end = begin + random.between(0.5, 2.2)
        const at = (angle: number) =>
            `${Math.round(x + Math.cos(angle) * radius)} ${Math.round(y + Math.sin(angle) * radius)}`
        // The trails span at most 2.2 radians, less than half a turn, so the flag for the large
        // arc stays 0. The 1 draws in the direction of growing angles.
        sheet.line(
            `M${at(begin)}A${radius} ${radius} 0 0 1 ${at(end)}`,
            ring % 4 ? palette.light : palette.accent,
            random.between(1, 3),
            0.8,
        )
    }
    observatory(sheet, palette)
}

export function milkyWay(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background(palette.sky, 640)
    const glow = palette.sky.at(-1) ?? palette.light
    // The glows rise along a diagonal from (focus - 210, 470) to (focus + 210, 50).
    for (let part = 0; part < 7; part++)
        sheet.glow(
            focus - 210 + part * 70,
            470 - part * 70,
            random.between(90, 170),
            part % 2 ? glow : palette.light,
            0.32,
        )
    stars(sheet, 560, palette.light, 2)
    const band = Array.from({ length: 70 }, () => {
        const along = random.next()
        // The sum of two random numbers is most often near 1, so the stars are dense along the
        // middle of the band and thin out to 90 on both sides. Adding the spread to both
        // coordinates moves a star roughly across the band.
        const spread = (random.next() + random.next() - 1) * 90
        return [focus - 230 + along * 480 + spread, 520 - along * 500 + spread] as const
    })
    sheet.marks(band, "#ffffff", 2.4, { opacity: 0.8 })
    const [x, y] = [random.between(0.2, 0.8) * width, random.between(80, 200)]
    // A shooting star as a thin triangle: the wide end is its head, and the tail ends 150 to the
    // left and 62 lower.
    sheet.path(`M${Math.round(x)} ${Math.round(y)}l-150 62l146-70z`, "#ffffff", { opacity: 0.9 })
    observatory(sheet, palette)
}

/**
 * Paints the foreground for both starry scenes: either a dome with a telescope beside the figure
 * or a row of pines, between a far ridge and a darker near one.
 */
function observatory(sheet: Sheet, palette: Palette) {
    const { random, focus } = sheet
    ridge(sheet, 560, 60, mix(palette.near, palette.ink, 0.4), 120)
    if (random.chance(0.5)) {
        const x = focus + random.pick([-120, 120])
        sheet.placed(x, 560, 1, () => {
            sheet.path("M-46 0V-50A46 46 0 0 1 46-50V0z", palette.ink)
            sheet.path("M6-96L30-86L14-40H-2z", palette.light)
        })
    } else pines(sheet, 590, 130, palette.ink, 9, [focus - 80, focus + 80])
    ridge(sheet, 600, 24, palette.ink, 150)
    figure(sheet, focus, 606, random.between(90, 150), { color: palette.ink, accent: palette.accent })
    if (random.chance(0.4)) figure(sheet, focus + 46, 606, 84, { color: palette.ink })
}

export function ringedPlanet(sheet: Sheet, palette: Palette) {
    const { random, focus } = sheet
    sheet.background([palette.ink, palette.near, palette.sky[1] ?? palette.near])
    stars(sheet, 640, palette.light, 1.8)
    const [x, y] = [focus + random.between(-60, 60), random.between(220, 300)]
    const radius = random.between(110, 150)
    const tilt = random.between(-28, 28)
    // The range is relative to the planet's center, because the circle that uses it is drawn
    // around 0 inside the placed group.
    const surface = sheet.gradient([mix(palette.far, palette.light, 0.5), palette.far, palette.near], -radius, radius)
    sheet.glow(x, y, radius * 1.9, palette.far, 0.7)
    sheet.placed(
        x,
        y,
        1,
        () => {
            sheet.circle(0, 0, radius, surface)
            const r = Math.round(radius)
            for (const band of [-0.5, -0.1, 0.28]) {
                // Half the width of the disc at the band's height, so that the band ends at the
                // planet's edge. With a radius of 120, the band at -0.5 lies at -60 and reaches
                // 104 to both sides.
                const half = Math.round(Math.sqrt(1 - band * band) * r)
                sheet.path(
                    `M${-half} ${Math.round(band * r)}Q0 ${Math.round(band * r + 26)} ${half} ${Math.round(band * r)}V${Math.round(band * r + 12)}Q0 ${Math.round(band * r + 42)} ${-half} ${Math.round(band * r + 12)}z`,
                    palette.light,
                    { opacity: 0.22 },
                )
            }
            // The ring starts and ends at the planet's edges and passes in front of it between 34
            // and 52 below the center. Nothing is drawn across the upper half, so the ring seems
            // to continue behind the planet.
            sheet.path(
                `M${-r} 0C${-r * 2.1} 40 ${-r * 1.6} 70 0 52S${r * 2.1}-40 ${r}-16C${r * 1.7}-20 ${r * 1.2} 20 0 34S${-r * 1.5} 24 ${-r} 0z`,
                palette.light,
                { opacity: 0.85 },
            )
        },
        tilt,
    )
    sheet.circle(x + random.pick([-170, 170]), y + random.between(90, 170), random.between(14, 30), palette.accent)
    const ground = sheet.gradient([mix(palette.near, palette.light, 0.2), palette.ink], 520, 640)
    // The curve reaches only halfway to its control point, so the top of the hill is at 560. The
    // astronaut's feet at 566 are just below it.
    sheet.path(`M-40 640Q${focus} 480 ${sheet.width + 40} 640z`, ground)
    astronaut(sheet, focus + random.between(-60, 60), 566, palette)
}

function astronaut(sheet: Sheet, x: number, foot: number, { light, accent, ink }: Palette) {
    sheet.placed(x, foot, 1, () => {
        sheet.path("M-16 0V-32H-2V0zM2 0V-32H16V0zM-22-30Q-28-70-16-78H16Q28-70 22-30z", light)
        sheet.path("M-13-72H13V-38H-13z", accent)
        sheet.circle(0, -94, 21, light)
        sheet.path("M-14-98Q0-112 14-98V-88Q0-80-14-88z", ink)
    })
}

export function overTheClouds(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background(palette.sky, 480)
    sheet.glow(focus, 380, 340, palette.light, 0.7)
    sheet.circle(focus, random.between(240, 330), random.between(50, 90), palette.light)
    // Three banks of clouds at 400, 476 and 552, from back to front. Their color moves towards the
    // palette's far color.
    for (const share of [0, 0.4, 0.8]) {
        const color = mix(mix(palette.sky.at(-1) ?? palette.light, "#ffffff", 0.3), palette.far, share)
        const y = 400 + share * 190
        const puffs = Array.from(
            { length: Math.ceil(width / 50) + 1 },
            (_, index) => [index * 50 + random.between(-14, 14), y + random.between(0, 30)] as const,
        )
        sheet.marks(puffs, color, 96)
        // Fills the bank below its puffs. It ends at 660, beyond the lower edge.
        sheet.rectangle(0, y + 20, width, 640 - y, color)
        // The island floats in front of the middle bank, and the last bank is painted after it.
        if (share === 0.4) island(sheet, focus, y, palette)
    }
    sheet.marks(scattered(sheet, 12, 60, 350), "#ffffff", 3, { length: 1, slant: 30, opacity: 0.7 })
}

function island(sheet: Sheet, x: number, y: number, { near, ink, accent, light }: Palette) {
    sheet.placed(x, y - 100, 1.15, () => {
        sheet.path(
            "M-120 0Q-60-26 0-20Q70-30 124 0Q80 30 50 40L20 110L-6 60L-40 80L-60 34Q-100 26-120 0z",
            mix(near, ink, 0.3),
        )
        sheet.path("M-120 0Q-60-26 0-20Q70-30 124 0Q60 14 0 10Q-70 16-120 0z", near)
        sheet.path("M20-18V-64L48-90L76-64V-20z", light)
        sheet.path("M12-62L48-98L84-62z", accent)
        sheet.path("M-44-14V-60H-38V-14z", ink)
        sheet.circle(-41, -74, 30, mix(near, light, 0.25))
    })
    // The figure is outside the scaled group, so its position is in sheet coordinates: 16 above
    // the island's origin, on the grass.
    figure(sheet, x - 4, y - 116, 46, { color: ink, accent })
}
