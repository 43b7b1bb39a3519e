/*
 * Paints flat, poster-like scenes from simple repeated shapes. The functions share no state
 * besides the sheet they are given, and within a scene later shapes cover earlier ones. Repeated
 * shapes are often collected as path strings and joined, so that one call paints them in one
 * color. Loops over the width grow with the sheet, while heights are laid out for 640.
 */
import { figure } from "../figures"
import { birds, curveRidges, scattered } from "../landscape"
import { mix, type Palette } from "../palettes"
import { curve, type Point, type Sheet } from "../sheet"

export function inkWash(sheet: Sheet, palette: Palette) {
    const { random, focus } = sheet
    sheet.background([...palette.sky])
    sheet.circle(focus + random.between(-90, 90), random.between(160, 240), random.between(60, 110), palette.accent)
    // The colors go from one close to the sky to the palette's near color, so the ridges seem to
    // come closer.
    curveRidges(sheet, 300, 560, [
        mix(palette.sky[0], palette.far, 0.6),
        palette.far,
        mix(palette.far, palette.near, 0.6),
        palette.near,
    ])
    // Stalks that rise from the lower edge. They pass a point 70 above their root and end 90 to
    // 190 above it, bent to the right by 10 to 90.
    const strokes = Array.from({ length: 14 }, () => {
        const [x, y] = [random.next() * sheet.width, random.between(520, 650)]
        return curve([
            [x, y],
            [x + random.between(-10, 30), y - 70],
            [x + random.between(10, 90), y - random.between(90, 190)],
        ])
    })
    sheet.line(strokes.join(""), palette.ink, 3)
    figure(sheet, focus, 606, random.between(190, 270), {
        color: palette.ink,
        accent: palette.accent,
        carries: random.pick(["staff", "umbrella"]),
    })
    sheet.marks(scattered(sheet, 20), palette.ink, 4, { opacity: 0.6 })
    birds(sheet, focus, 140, 5, palette.ink)
}

/**
 * Paints a runner in front of rays that spread from a bright disc. The disc hides the point where
 * the rays meet.
 */
export function speedLines(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background([palette.accent])
    const [x, y] = [focus + random.between(-40, 40), random.between(220, 300)]
    const stripe = mix(palette.accent, palette.light, 0.35)
    const count = 18
    // Longer than the way from the center to the farthest corner, so the ends of the rays stay
    // outside the sheet.
    const far = width + 700
    // A ray fills half of its step, and the background shows in the other half. With 18 rays, a
    // step is 20 degrees: ray 1 goes from 20 to 30 degrees.
    const rays = Array.from({ length: count }, (_, index) => {
        const at = (angle: number) =>
            `${Math.round(x + Math.cos(angle) * far)} ${Math.round(y + Math.sin(angle) * far)}`
        const angle = (index / count) * Math.PI * 2
        return `M${Math.round(x)} ${Math.round(y)}L${at(angle)}L${at(angle + Math.PI / count)}z`
    })
    sheet.path(rays.join(""), stripe)
    sheet.circle(x, y, random.between(100, 140), palette.light)
    sheet.marks(scattered(sheet, 18), palette.ink, 5, { length: 26, slant: -60, opacity: 0.5 })
    runner(sheet, focus, 606, palette)
}

/**
 * The body is drawn about 100 units high with the ground at 0, and the scale of 3.9 makes it
 * nearly 400. The lowest foot is at -4, so the runner is slightly above the ground.
 */
function runner(sheet: Sheet, x: number, foot: number, { ink, light, accent }: Palette) {
    const { random } = sheet
    sheet.placed(
        x,
        foot,
        3.9,
        () => {
            sheet.path("M-8-72Q4-80 14-72L16-46L30-30L22-4L16-6L20-26L2-38L-12-24L-34-22V-29L-16-32L-8-48z", ink)
            sheet.path("M12-72L34-60L44-74L49-71L37-50L10-62zM-6-70L-24-58L-20-42L-26-40L-32-60L-8-78z", ink)
            sheet.circle(10, -88, 11, ink)
            sheet.path("M2-98Q-18-104-28-88Q-12-92 0-82z", random.chance(0.5) ? ink : light)
            sheet.path("M0-94Q10-102 21-92L20-88Q8-94 0-90z", light === accent ? ink : light)
        },
        random.between(-10, 4),
        random.chance(0.4),
    )
}

export function umbrellasFromAbove(sheet: Sheet, palette: Palette) {
    const { random, width } = sheet
    sheet.background([mix(palette.near, palette.far, 0.6), palette.near])
    const colors = [
        palette.accent,
        palette.light,
        palette.far,
        mix(palette.accent, palette.ink, 0.4),
        mix(palette.light, palette.accent, 0.5),
    ]
    // Rows with an even index are shifted by 65, half the column step, so that the umbrellas are
    // staggered. The additional column covers the right edge.
    for (let row = 0; row < 5; row++) {
        for (let column = 0; column < Math.ceil(width / 130) + 1; column++) {
            const [x, y] = [
                column * 130 + (row % 2 ? 0 : 65) + random.between(-22, 22),
                40 + row * 140 + random.between(-24, 24),
            ]
            const radius = random.between(52, 74)
            const color = random.pick(colors)
            // The shadow is painted outside the turned drawing, so it falls to the lower right
            // whatever the umbrella's angle.
            sheet.circle(x + 14, y + 22, radius, palette.ink, 0.25)
            // The umbrella is drawn with a radius of 100, so a radius of 74 needs the scale 0.74.
            // Its outline is an octagon that repeats every 45 degrees, which is why larger angles
            // aren't needed.
            sheet.placed(
                x,
                y,
                radius / 100,
                () => {
                    sheet.path("M0-100L71-71L100 0L71 71L0 100L-71 71L-100 0L-71-71z", color)
                    // Lightens every other one of the eight panels.
                    sheet.path("M0 0L0-100L71-71zM0 0L100 0L71 71zM0 0L0 100L-71 71zM0 0L-100 0L-71-71z", "#ffffff", {
                        opacity: 0.22,
                    })
                    sheet.circle(0, 0, 8, palette.ink)
                },
                random.between(0, 45),
            )
        }
    }
    sheet.marks(scattered(sheet, 50), "#ffffff", 1.6, { length: 16, slant: -4, opacity: 0.5 })
}

/**
 * Paints a pond from above: ripples first, then the fish, then leaves that may cover both.
 */
export function koiPond(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background([mix(palette.far, palette.near, 0.2), palette.near])
    // The exponent makes the number grow more slowly than the width: twice the width gives about
    // 1.74 times as many ripples.
    for (const [x, y] of scattered(sheet, 9 * (width / 480) ** 0.8)) {
        const radius = random.between(26, 90)
        sheet.ring(x, y, radius, palette.light, 1.6, 0.35)
        sheet.ring(x, y, radius * 0.6, palette.light, 1.6, 0.35)
    }
    for (let index = 0; index < 7 * (width / 480) ** 0.8; index++) {
        // The heights repeat after seven fish, from 80 to 584, so that they spread over the pond
        // even though the horizontal position is random.
        const [x, y] = [random.next() * width, 80 + (index % 7) * 84]
        // Fish 0, 3, 6 and so on are light with accent spots, and the others are the reverse.
        const skin = index % 3 ? palette.accent : palette.light
        sheet.placed(
            x,
            y,
            random.between(0.8, 1.4),
            () => {
                sheet.path(
                    "M0-70Q26-50 20-6Q16 34 4 56Q24 70 26 94Q6 82 0 64Q-8 84-28 90Q-22 68-4 56Q-18 30-20-6Q-26-50 0-70z",
                    skin,
                )
                sheet.path("M20-26Q44-18 42 2Q30-2 20-6zM-20-26Q-44-18-42 2Q-30-2-20-6z", skin, { opacity: 0.7 })
                sheet.path(
                    "M-12-44Q6-58 14-36Q4-20-10-26zM-8 2Q10-6 12 16Q0 30-8 20z",
                    index % 3 ? palette.light : palette.accent,
                )
            },
            random.between(0, 360),
        )
    }
    for (const [x, y] of scattered(sheet, 7 * (width / 480) ** 0.8)) {
        // The leaf is nearly a full circle with a radius of 50 and a narrow notch that reaches its
        // center.
        sheet.placed(
            x,
            y,
            random.between(0.6, 1.2),
            () => sheet.path("M0 0L44-24A50 50 0 1 1 24-44z", mix(palette.far, palette.ink, 0.35)),
            random.between(0, 360),
        )
    }
    if (random.chance(0.3)) sheet.circle(focus, 330, 60, palette.light, 0.5)
}

export function waves(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background([...palette.sky], 420)
    sheet.circle(focus + random.between(-60, 60), random.between(200, 270), random.between(80, 120), palette.accent)
    const colors = [palette.far, mix(palette.far, palette.near, 0.5), palette.near, palette.ink]
    // Rows go from back to front, 44 apart, and each covers the lower part of the row behind it
    // like scales.
    for (let row = 0; row < 7; row++) {
        const y = 360 + row * 44
        // Every other row starts half a step of 112 further left, so that its waves sit between
        // those of the next row.
        for (let x = row % 2 ? 0 : -56; x < width + 56; x += 112) {
            // The radius of 58 is more than half the step, so neighbors overlap. Rows 0 and 1 get
            // the first color, 2 and 3 the second, 4 and 5 the third, and row 6 the last.
            sheet.circle(x, y + 40, 58, colors[Math.min(3, Math.floor(row / 1.8))] ?? palette.near)
            sheet.ring(x, y + 40, 46, palette.light, 4, 0.9)
            sheet.ring(x, y + 40, 30, palette.light, 4, 0.9)
        }
    }
    if (random.chance(0.7)) {
        // The boat comes after the waves and so rides in front of them, on the crest of the back
        // row.
        sheet.placed(
            focus + random.between(-80, 80),
            372,
            0.9,
            () => {
                sheet.path("M-70-6H70L46 24H-46z", palette.ink)
                sheet.path("M-4-92H4V-4H-4zM8-86Q56-50 8-14z", palette.light)
            },
            random.between(-9, 9),
        )
    }
}

/** Panes in lead frames, brightest around a center. */
export function stainedGlass(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background([palette.ink])
    const cell = width > 480 ? 128 : 80
    const [columns, rows] = [Math.ceil(width / cell), Math.ceil(640 / cell)]
    // Neighboring panes use the same corner points, so they meet without gaps however the corners
    // move.
    const corners = Array.from({ length: rows + 1 }, (_, row) =>
        Array.from({ length: columns + 1 }, (_, column): Point => {
            const sway = () => random.between(-0.3, 0.3) * cell
            // The remainder is 0 at the first and last corner, so the border stays straight. Inner
            // corners move by at most 0.3 of a cell, so two neighbors can't swap places.
            return [column * cell + (column % columns ? sway() : 0), row * cell + (row % rows ? sway() : 0)]
        }),
    )
    const colors = [palette.light, palette.accent, palette.far, mix(palette.far, palette.near, 0.5), palette.near]
    // One list of shapes per color, in the order of the colors.
    const panes = colors.map(() => [] as string[])
    const pane = (...points: (Point | undefined)[]) => {
        const [first = [0, 0], ...rest] = points as Point[]
        // The brightness depends on the distance of the first corner from (focus, 300). A corner
        // 126 away gives 0.3 without the random part, and 0.3 * 5 = 1.5 selects color 1. The
        // random part can make the value negative and far corners exceed 1, so the index is
        // limited.
        const distance = Math.hypot(first[0] - focus, first[1] - 300) / 420 + random.between(-0.12, 0.2)
        const shade = Math.max(0, Math.min(colors.length - 1, Math.floor(distance * colors.length)))
        const at = ([x, y]: Point) => `${Math.round(x)} ${Math.round(y)}`
        panes[shade]?.push(`M${at(first)}L${rest.map(at).join("L")}z`)
    }
    for (let row = 0; row < rows; row++) {
        for (let column = 0; column < columns; column++) {
            // The corners are top left, top right, bottom left and bottom right. A cell is split
            // from a to d or from b to c in turn, which avoids parallel diagonals in neighboring
            // cells.
            const [a, b] = [corners[row]?.[column], corners[row]?.[column + 1]]
            const [c, d] = [corners[row + 1]?.[column], corners[row + 1]?.[column + 1]]
            pane(a, b, (row + column) % 2 ? c : d)
            pane((row + column) % 2 ? b : a, d, c)
        }
    }
    // The ink outline makes the lead between the panes.
    panes.forEach((shapes, index) => {
        sheet.path(shapes.join(""), colors[index] ?? palette.far, { stroke: palette.ink, width: 3.4 })
    })
    figure(sheet, focus, 640, random.between(250, 320), { color: palette.ink, accent: palette.accent })
}
