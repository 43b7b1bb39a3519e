/*
 * Paints eight pictures of towns, buildings and giants, one per exported function, with private
 * helpers for the roof, the train and the dragon. Every scene lays down a sky, adds distant
 * shapes, then its main subject, then ground and figures, and this order alone decides what hides
 * what. Subjects are often drawn in their own coordinates, with the base or centre at the origin,
 * and then placed at a scale near the focus. Values needed by more than one step, such as the rail
 * height or the sun's height, are drawn once and passed on.
 */
import { figure } from "../figures"
import {
    city,
    cloud,
    crescent,
    petals,
    rainfall,
    ranges,
    ridge,
    scattered,
    sea,
    stars,
    streaks,
    sun,
    wires,
} from "../landscape"
import { mix, type Palette } from "../palettes"
import type { Sheet } from "../sheet"

export function cityNight(sheet: Sheet, palette: Palette) {
    const { random, focus } = sheet
    sheet.background(palette.sky, 560)
    if (palette.tone === "night") stars(sheet, 300, palette.light, 0.8)
    // The choice of crescent or sun is a plain 40/60 draw and does not look at the palette's tone,
    // unlike the stars above.
    if (random.chance(0.4))
        crescent(
            sheet,
            focus + random.between(-120, 120),
            random.between(130, 220),
            random.between(26, 50),
            palette.light,
        )
    else sun(sheet, focus + random.between(-90, 90), random.between(220, 330), random.between(50, 120), palette)
    // Two skylines overlap: the farther one is paler and based at 520, the nearer one is darker,
    // based at 560 and adds a second colour to its list.
    city(sheet, 520, 300, mix(palette.far, palette.near, 0.35), [palette.light], 0.2)
    city(sheet, 560, 220, mix(palette.near, palette.ink, 0.2), [palette.light, palette.accent], 0.5)
    if (random.chance(0.45)) wires(sheet, palette.ink, random.between(90, 190))
    rooftop(sheet, palette)
}

function rooftop(sheet: Sheet, { ink, accent }: Palette) {
    const { random, focus, width } = sheet
    sheet.rectangle(0, 586, width, 54, ink)
    // A post every 34 units, 15 of them at width 480. They run down to 590, 4 past the roof's top
    // edge, so no gap shows between railing and roof.
    const posts = Array.from({ length: Math.ceil(width / 34) }, (_, index) => `M${index * 34} 548V590`)
    sheet.line(`${posts.join("")}M0 550H${width}M0 566H${width}`, ink, 3)
    // Drawn after the railing, so the figure stands in front of it.
    figure(sheet, focus, 592, random.between(130, 190), { color: ink, accent })
}

export function clockTower(sheet: Sheet, palette: Palette) {
    const { random, focus } = sheet
    sheet.background(palette.sky, 600)
    const y = random.between(310, 340)
    const radius = random.between(125, 150)
    sheet.glow(focus, y, radius * 2.1, palette.light, 0.6)
    sheet.circle(focus, y, radius, palette.light)
    sheet.ring(focus, y, radius - 12, palette.near, 3)
    const marks = Array.from({ length: 12 }, (_, hour) => {
        // Each hour is 30 degrees. Taking the sine for x and subtracting the cosine for y starts
        // at the top and runs clockwise: hour 3 gives dx 1 and dy 0, directly right of the centre.
        const [dx, dy] = [Math.sin((hour * Math.PI) / 6), Math.cos((hour * Math.PI) / 6)]
        return `M${Math.round(focus + dx * (radius - 38))} ${Math.round(y - dy * (radius - 38))}L${Math.round(focus + dx * (radius - 20))} ${Math.round(y - dy * (radius - 20))}`
    })
    sheet.line(marks.join(""), palette.near, 7)
    // Both hands point straight up with the pivot at the origin, then turn by separate random
    // angles, so they need not show a real time. The longer one reaches 112, which stays inside
    // the ring even at the smallest radius, where the ring lies at 113.
    sheet.placed(focus, y, 1, () => sheet.path("M-5 14L0-80L5 14z", palette.ink), random.between(0, 360))
    sheet.placed(focus, y, 1, () => sheet.path("M-3 20L0-112L3 20z", palette.accent), random.between(0, 360))
    // City and ground come after the clock so that they stand in front of its lower part.
    city(sheet, 560, 150, mix(palette.near, palette.ink, 0.3), [palette.light], 0.5)
    sheet.rectangle(0, 580, sheet.width, 60, palette.ink)
    figure(sheet, focus + random.between(-50, 50), 584, 170, { color: palette.ink, accent: palette.accent })
}

export function nightTrain(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background(palette.sky, 420)
    if (palette.tone === "night") stars(sheet, 330, palette.light)
    sun(sheet, focus + random.between(-120, 120), random.between(180, 290), random.between(40, 90), palette)
    ranges(sheet, palette, 350, 400, 2)
    const rail = random.between(440, 480)
    // Settles the whole lower half: water with piers under the track and perhaps a platform with a
    // traveller, or land with wires and a dark ridge in front.
    const overWater = random.chance(0.55)
    if (overWater) sea(sheet, 404, [palette.far, palette.near, palette.ink], palette.light, focus)
    else ridge(sheet, rail + 20, 30, palette.near, 120)
    // Starting at -30 with one extra pier carries the row past both edges. With the rail at 440 or
    // lower on the sheet, a length of 200 always reaches the bottom at 640.
    const piers = Array.from(
        { length: Math.ceil(width / 110) + 1 },
        (_, index) => `M${index * 110 - 30} ${rail}h14v200h-14z`,
    )
    sheet.path(`M0 ${Math.round(rail)}h${width}v9H0z${overWater ? piers.join("") : ""}`, palette.ink)
    // The rail is rounded here so the carriages meet the deck, which is rounded in the same way,
    // and have whole-number coordinates.
    carriages(sheet, Math.round(rail), palette)
    if (!overWater) {
        wires(sheet, palette.ink, 230)
        ridge(sheet, 590, 50, palette.ink, 90)
    } else if (random.chance(0.6)) {
        sheet.rectangle(0, 606, width, 34, palette.ink)
        figure(sheet, focus, 610, 120, { color: palette.ink, accent: palette.accent, carries: "suitcase" })
    }
}

function carriages(sheet: Sheet, rail: number, { light, accent, ink }: Palette) {
    const { random, width } = sheet
    const first = Math.round(random.between(-40, 110))
    // Carriages are 220 long on a pitch of 226, leaving a gap of 6. The first may start as far in
    // as 110, so the train's end can be in view.
    for (let x = first; x < width; x += 226) {
        sheet.path(`M${x} ${rail - 12}v-58q0-10 10-10h200q10 0 10 10v58z`, accent)
        sheet.path(`M${x} ${rail - 28}h220v7h-220z`, ink, { opacity: 0.35 })
        // Six panes of 25 on a pitch of 33 fill the span from 14 to 204, inside the 220 body.
        const panes = Array.from({ length: 6 }, (_, pane) => `M${x + 14 + pane * 33} ${rail - 66}h25v27h-25z`)
        sheet.path(panes.join(""), light)
        sheet.path(`M${x + 26} ${rail - 12}h36v10h-36zM${x + 158} ${rail - 12}h36v10h-36z`, ink)
    }
    sheet.glow(first, rail - 30, 120, light, 0.6)
}

export function nightShops(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background([palette.sky[0], palette.near])
    stars(sheet, 160, palette.light, 0.5)
    // The two walls and the street form a one-point perspective around the focus. They share the
    // corners at focus ± 70, 470 and at the bottom edge, so moving a corner in one shape opens a
    // gap unless the other follows.
    sheet.polygon(
        [
            [0, 120],
            [focus - 70, 330],
            [focus - 70, 470],
            [0, 640],
        ],
        mix(palette.near, palette.ink, 0.35),
    )
    sheet.polygon(
        [
            [width, 120],
            [focus + 70, 330],
            [focus + 70, 470],
            [width, 640],
        ],
        mix(palette.near, palette.ink, 0.55),
    )
    sheet.polygon(
        [
            [focus - 70, 470],
            [focus + 70, 470],
            [width, 640],
            [0, 640],
        ],
        palette.ink,
    )
    sheet.glow(focus, 420, 230, palette.light, 0.8)
    for (const side of [-1, 1]) {
        // Depth 0 is the farthest lantern, so nearer ones are drawn later and overlap it. Scale
        // grows from 0.42 to 1.32, distance from the focus goes 78, 129, 214, 333, and height
        // rises from 372 to 270, following the lines of the walls.
        for (let depth = 0; depth < 4; depth++) {
            const scale = 0.42 + depth * 0.3
            const x = focus + side * (78 + depth * depth * 17 + depth * 34)
            const y = 372 - depth * 34
            sheet.glow(x, y, 100 * scale, palette.accent, 0.6)
            sheet.placed(x, y, scale, () => {
                sheet.path("M-20-34H20Q40 0 20 34H-20Q-40 0-20-34z", depth % 2 ? palette.light : palette.accent)
                sheet.line("M-28-16H28M-31 0H31M-28 16H28", palette.ink, 1.6, 0.4)
                sheet.path("M-16-42H16V-34H-16zM-16 34H16V42H-16z", palette.ink)
            })
            // The panel beneath each lantern takes the opposite colour, so accent and light
            // alternate both along the street and between lantern and panel.
            sheet.placed(x + side * 26 * scale, 430 + depth * 22, scale, () =>
                sheet.path("M-28-30H28V44H-28z", depth % 2 ? palette.accent : palette.light, { opacity: 0.75 }),
            )
        }
    }
    figure(sheet, focus + random.between(-24, 24), 588, random.between(190, 240), {
        color: palette.ink,
        accent: palette.accent,
    })
    if (random.chance(0.3)) rainfall(sheet)
}

export function shrineSteps(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background(palette.sky, 520)
    sun(sheet, focus, 250, random.between(60, 110), palette)
    sheet.marks(scattered(sheet, 40 * (width / 480) ** 0.8, 230, 480), mix(palette.far, palette.near, 0.3), 90)
    // Half-widths grow from 56 at the top step to 256 at the eleventh, while the tops go down by
    // 20 each time.
    const steps = Array.from({ length: 11 }, (_, step) => {
        const half = 56 + step * step * 1.5 + step * 5
        const y = 420 + step * 20
        return { half, y, color: mix(palette.far, palette.near, step % 2 ? 0.35 : 0.75) }
    })
    // Each block is 240 tall, but the next one covers all but its top 20. Drawing from top to
    // bottom is what makes them look like steps.
    for (const { half, y, color } of steps) sheet.rectangle(focus - half, y, half * 2, 240, color)
    // Three gates from far to near, so the largest frames the others. Its posts stand at least 111
    // either side of the focus, which leaves the middle open for the figure on the stairs.
    for (const [scale, foot] of [
        [0.62, 424],
        [1.05, 500],
        [1.8, 640],
    ] as const) {
        sheet.placed(focus, foot, scale, () => {
            sheet.path("M-118-206Q0-186 118-206L112-184Q0-166-112-184z", palette.ink)
            sheet.path(
                "M-104-182Q0-166 104-182V-168Q0-152-104-168zM-82-168H-62L-66 0H-90zM82-168H62L66 0H90zM-96-136H96V-120H-96z",
                palette.accent,
            )
        })
    }
    figure(sheet, focus, 560, random.between(110, 150), { color: palette.ink, accent: palette.light })
    petals(sheet, [palette.light, palette.accent], 26)
}

export function castleOnRock(sheet: Sheet, palette: Palette) {
    const { random, focus } = sheet
    sheet.background(palette.sky, 520)
    if (palette.tone === "night") stars(sheet, 360, palette.light)
    // Kept because the dragon is later placed 40 above the sun's centre.
    const y = random.between(210, 270)
    sun(sheet, focus, y, random.between(80, 130), palette)
    ranges(sheet, palette, 430, 470, 2)
    const stone = mix(palette.near, palette.ink, 0.45)
    sheet.placed(focus, 420, random.between(1, 1.25), () => {
        sheet.path(
            "M-110 0V-70H-92V-130L-76-172L-60-130V-70H-36V-170L-16-226L4-170V-90H26V-150L44-196L62-150V-60H84V-100L96-130L108-100V0z",
            stone,
        )
        sheet.path("M-170 130Q-120 30-110-6H108Q130 40 190 130z", stone)
        sheet.line("M-76-120v12M-16-160v14M-16-128v12M44-136v12M96-90v10M-60-40v12M10-50v14M60-34v12", palette.light, 6)
    })
    // After the castle on purpose, so the streaks pass in front of the rock.
    streaks(sheet, 430, 500, palette.light, 5)
    if (random.chance(0.6)) dragon(sheet, focus + random.pick([-120, 130]), y - 40, palette)
    ridge(sheet, 590, 60, palette.ink, 100)
    figure(sheet, focus + random.between(-90, 90), 590, 110, {
        color: palette.ink,
        accent: palette.accent,
        carries: "staff",
    })
}

/**
 * A single silhouette varied by a tilt of up to 14 degrees and a coin toss for mirroring; both are
 * drawn from the sheet's random source as the arguments are evaluated.
 */
function dragon(sheet: Sheet, x: number, y: number, { ink }: Palette) {
    sheet.placed(
        x,
        y,
        0.9,
        () => {
            sheet.path(
                "M-78 14Q-50 2-24 8Q-30-40-70-58Q-20-62 4-20Q8-70 50-86Q40-40 24 4Q60 4 76-14L96-18L88-4Q70 24 20 26Q-6 40-40 34Q-70 30-98 52Q-96 26-78 14z",
                ink,
            )
        },
        sheet.random.between(-14, 14),
        sheet.random.chance(0.5),
    )
}

export function sleepingGiant(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background(palette.sky, 520)
    if (random.chance(0.5)) cloud(sheet, focus - 170, 420, 130, mix(palette.light, palette.far, 0.3), palette.far)
    const metal = mix(palette.far, palette.near, 0.45)
    // Sheets wider than 480 enlarge the giant by a quarter. Its antenna tip is 326 above the base,
    // so at the largest scale of 1.5 it reaches 489 up from 560 and still stays on the sheet.
    const scale = random.between(1.05, 1.2) * (width > 480 ? 1.25 : 1)
    sheet.placed(focus, 560, scale, () => {
        sheet.path("M-116 0V-130Q-116-190-62-196H62Q116-190 116-130V0z", metal)
        sheet.path(
            "M-40-290H40Q54-290 54-276V-214Q54-200 40-200H-40Q-54-200-54-214V-276Q-54-290-40-290z",
            mix(metal, palette.ink, 0.25),
        )
        sheet.path("M-40-262H40V-236H-40z", palette.ink)
        sheet.line("M0-290V-326M-116-120H116M-60-196V0M60-196V0M-30-90H30M-30-74H30M-30-58H30", palette.ink, 3, 0.6)
        // The eyes lie on the dark band drawn just before them and would vanish beneath it if
        // drawn earlier.
        sheet.circle(-18, -249, 8, palette.accent)
        sheet.circle(18, -249, 8, palette.accent)
        sheet.path(
            "M-150-170Q-116-196-104-150L-112-20H-160z M150-170Q116-196 104-150L112-20H160z",
            mix(metal, palette.ink, 0.4),
        )
    })
    streaks(sheet, 330, 500, palette.light, 5)
    // Ground is layered over the giant: this ridge rises in front of its base, the flowers lie on
    // it, and the darker ridge at 606 closes the foreground. The figure comes last at size 92,
    // small enough to show the giant's scale.
    ridge(sheet, 566, 40, palette.near, 100)
    sheet.marks(scattered(sheet, 30 * (width / 480) ** 0.7, 560, 600), palette.accent, 6)
    ridge(sheet, 606, 24, palette.ink, 120)
    figure(sheet, focus + random.between(-50, 50), 610, 92, { color: palette.ink, accent: palette.accent })
}
