/*
 * Draws the scenery that pictures are composed of: sky, mountains, sea, buildings, plants and
 * weather. Each function adds its shapes straight to the sheet and takes its random numbers from
 * `sheet.random`, so adding or reordering draws changes what follows. Later shapes cover earlier
 * ones, which means that callers have to work from the back to the front. Many counts grow with a
 * power of the width below 1, measured against a width of 480, so that wide sheets get more shapes
 * without becoming crowded.
 */
import { mix, type Palette } from "./palettes"
import { curve, type Point, type Sheet } from "./sheet"

/** Shapes that several scenes have in common. */

export function scattered(sheet: Sheet, count: number, top = 0, bottom = sheet.height as number): Point[] {
    const { random, width } = sheet
    return Array.from({ length: count }, () => [random.next() * width, random.between(top, bottom)] as const)
}

export function stars(sheet: Sheet, bottom: number, color = "#fff", density = 1) {
    // A width of 480 gives 44 small, 16 medium and 4 large stars. At 1920 the factor is about 2.3,
    // which gives 101, 36 and 9. Larger stars keep farther away from `bottom`.
    const count = (sheet.width / 480) ** 0.6 * density
    sheet.marks(scattered(sheet, 44 * count, 0, bottom), color, 1.4, { opacity: 0.5 })
    sheet.marks(scattered(sheet, 16 * count, 0, bottom * 0.8), color, 2.6, { opacity: 0.85 })
    sheet.marks(scattered(sheet, 4 * count, 0, bottom * 0.7), color, 4.4)
}

export function ridge(sheet: Sheet, base: number, height: number, fill: string, step = 70) {
    const { random, width } = sheet
    // The line starts and ends one step outside the sheet, so its ends at the height of `base`
    // stay out of sight. Points in between rise above `base` by at most `height`, and the area is
    // filled down to 640.
    const points: Point[] = [[-step, base]]
    for (let x = -step / 2; x < width + step; x += step * random.between(0.7, 1.3)) {
        points.push([x, base - random.next() * height])
    }
    points.push([width + step, base])
    sheet.path(`${curve(points)}V640H${-step}z`, fill)
}

export function peaks(sheet: Sheet, base: number, height: number, fill: string, snow?: string) {
    const { random, width } = sheet
    // `height` also sets the distance between peaks, so it has to be positive for the loop to
    // advance.
    for (let x = random.between(-80, 0); x < width + 80; x += height * random.between(0.5, 0.9)) {
        const top = base - height * random.between(0.55, 1)
        const half = (base - top) * random.between(0.75, 1.05)
        sheet.polygon(
            [
                [x - half, base + 4],
                [x, top],
                [x + half * 1.1, base + 4],
            ],
            fill,
        )
        if (!snow) continue
        const cap = (base - top) * 0.3
        const foot = top + cap
        // Similar triangles keep the snow on the slopes. The cap takes 0.3 of the peak's height
        // and therefore 0.3 of its half width.
        const side = (half * cap) / (base - top)
        sheet.polygon(
            [
                [x, top],
                [x + side * 1.1, foot],
                [x + side * 0.5, foot - cap * 0.25],
                [x + side * 0.1, foot + cap * 0.2],
                [x - side * 0.4, foot - cap * 0.2],
                [x - side, foot],
            ],
            snow,
        )
    }
}

/** Draws mountain ranges one behind the other. The farther ones are paler. */
export function ranges(sheet: Sheet, palette: Palette, top: number, bottom: number, count = 4) {
    for (let index = 0; index < count; index++) {
        // Runs from 0 for the farthest range to 1 for the nearest, so four ranges get 0, 1/3, 2/3
        // and 1. `Math.max` prevents a division by zero for a single range, which gets 0.
        const share = index / Math.max(1, count - 1)
        ridge(
            sheet,
            top + (bottom - top) * share,
            74 - share * 34,
            mix(palette.far, palette.near, share),
            110 - share * 30,
        )
    }
}

/** Draws ridges in the given colors, evenly spaced from top to bottom. */
export function curveRidges(sheet: Sheet, top: number, bottom: number, colors: readonly string[]) {
    colors.forEach((color, index) => {
        // Needs at least two colors because of the divisor. Three colors from 300 to 500 give
        // ridges at 300, 400 and 500 with heights of 120, 100 and 80.
        ridge(sheet, top + ((bottom - top) * index) / (colors.length - 1), 120 - index * 20, color, 120)
    })
}

export function sun(sheet: Sheet, x: number, y: number, radius: number, palette: Palette) {
    // Palettes with the tone "print" get a flat disc without a glow.
    if (palette.tone !== "print") sheet.glow(x, y, radius * 3.2, palette.light, 0.5)
    sheet.circle(x, y, radius, palette.light)
}

export function crescent(sheet: Sheet, x: number, y: number, radius: number, color: string) {
    const r = Math.round(radius)
    // The outer arc runs from the top around the left side to the lower right. The inner arc
    // returns with a slightly smaller radius and hollows out the disc. Its 0.92 has to stay above
    // 0.82, half the distance between the two ends, for the arc to span them.
    sheet.path(
        `M${Math.round(x)} ${Math.round(y) - r}a${r} ${r} 0 1 0 ${r} ${r * 1.3}a${r * 0.92} ${r * 0.92} 0 0 1 ${-r} ${-r * 1.3}`,
        color,
    )
}

/** Draws a cloud with a lit top and a flat base. */
export function cloud(sheet: Sheet, x: number, y: number, size: number, light: string, shade: string) {
    const { random } = sheet
    const fill = sheet.gradient([light, light, shade], y - size * 0.75, y + size * 0.1)
    const parts: string[] = []
    const count = 7
    for (let index = 0; index < count; index++) {
        // Goes from -1 to 1, so `1 - across * across` is 0 at both ends and 1 in the middle. Puffs
        // at the ends have a radius of 0.17 of the size, the middle one between 0.29 and 0.43, and
        // it also sits higher.
        const across = (index / (count - 1)) * 2 - 1
        const radius = size * (0.17 + (1 - across * across) * random.between(0.12, 0.26))
        const middle = y - radius * 0.5 - (1 - across * across) * size * random.between(0.05, 0.3)
        // The arc ends one unit beside its start, since an arc that returns to its exact start
        // draws nothing.
        parts.push(
            `M${Math.round(x + across * size)} ${Math.round(middle - radius)}a${Math.round(radius)} ${Math.round(radius)} 0 1 0 1 0z`,
        )
    }
    const half = Math.round(size * 1.15)
    const thick = Math.round(size * 0.16)
    // The flat base, with its upper corners rounded by `thick`.
    parts.push(
        `M${Math.round(x - half)} ${Math.round(y)}a${thick} ${thick} 0 0 1 ${thick} ${-thick}h${2 * half - 2 * thick}a${thick} ${thick} 0 0 1 ${thick} ${thick}z`,
    )
    sheet.path(parts.join(""), fill)
}

export function streaks(sheet: Sheet, top: number, bottom: number, color: string, count = 5) {
    const { random, width } = sheet
    for (let index = 0; index < count * Math.sqrt(width / 480); index++) {
        const length = random.between(60, 240)
        const y = Math.round(random.between(top, bottom))
        // The center of a streak lies on the sheet, but its ends may reach past the edges.
        const x = Math.round(random.next() * width - length / 2)
        sheet.path(
            `M${x} ${y}q${length / 2} ${-random.integer(6, 16)} ${length} 0q${-length / 2} ${random.integer(3, 9)} ${-length} 0`,
            color,
            { opacity: random.between(0.2, 0.6) },
        )
    }
}

/** Draws the sea below the horizon, with the glittering reflection of a light at `lightX`. */
export function sea(sheet: Sheet, horizon: number, colors: string[], spark: string, lightX = sheet.focus) {
    const { random, width, height } = sheet
    // Covers everything below the horizon, so a sun that is setting has to be drawn before.
    sheet.rectangle(0, horizon, width, height - horizon, sheet.gradient(colors, horizon, height))
    const glints = Array.from({ length: 64 }, () => {
        // The exponent moves glints toward the horizon: 0.5 becomes about 0.33. Nearer glints are
        // longer and spread wider.
        const depth = random.next() ** 1.6
        const spread = 26 + depth * 130
        const length = random.between(6, 14 + depth * 46)
        // The sum of two random numbers minus 1 is most often near 0, which gathers the glints
        // below the light.
        const x = lightX + (random.next() + random.next() - 1) * spread - length / 2
        return `M${Math.round(x)} ${Math.round(horizon + 3 + depth * (height - horizon))}h${Math.round(length)}`
    })
    sheet.line(glints.join(""), spark, 2, 0.6)
}

/** Draws a row of houses, with lit windows if `windows` contains colors. */
export function city(
    sheet: Sheet,
    base: number,
    height: number,
    fill: string,
    windows?: readonly string[],
    lit = 0.32,
) {
    const { random, width } = sheet
    const parts: string[] = []
    // One list per window color, so that each color needs just one call of `marks`.
    const panes: Point[][] = (windows ?? []).map(() => [])
    for (let x = -random.between(0, 30); x < width; ) {
        const house = Math.round(random.between(34, 92))
        const top = Math.round(base - height * random.between(0.3, 1))
        parts.push(`M${Math.round(x)} 640V${top}h${house}V640z`)
        // Three in ten houses get a thin mast, two in ten a low box, and the others stay flat.
        const roof = random.next()
        if (roof < 0.3) parts.push(`M${Math.round(x + house * 0.3)} ${top}v-34h3v34z`)
        else if (roof < 0.5) parts.push(`M${Math.round(x + house * 0.2)} ${top}v-13h${Math.round(house * 0.4)}v13z`)
        if (windows) {
            for (let y = top + 14; y < base - 6; y += 17) {
                for (let pane = x + 9; pane < x + house - 7; pane += 13) {
                    // With the default for `lit`, about one pane in five is lit (0.32 × 0.62 ≈
                    // 0.2).
                    if (random.chance(lit * 0.62)) random.pick(panes).push([pane, y])
                }
            }
        }
        x += house + random.between(0, 6)
    }
    sheet.path(parts.join(""), fill)
    windows?.forEach((color, index) => {
        sheet.marks(panes[index] ?? [], color, 5.5, { length: 7, round: false, opacity: 0.9 })
    })
}

export function pines(
    sheet: Sheet,
    base: number,
    size: number,
    fill: string,
    count: number,
    gap?: readonly [number, number],
) {
    const { random, width } = sheet
    const parts: string[] = []
    for (let index = 0; index < count * (width / 480) ** 0.8; index++) {
        const x = Math.round(random.next() * width)
        // Trees that fall into the gap are dropped, not moved, so a gap lowers their number.
        if (gap && x > gap[0] && x < gap[1]) continue
        const tall = Math.round(size * random.between(0.55, 1))
        const y = Math.round(base + random.between(0, 16))
        const w = Math.round(tall * 0.13)
        const h = Math.round(tall / 4)
        // Goes down the right side in three tiers, around a trunk 6 units wide and up the left
        // side. A tree 100 units tall has tiers of 25, and its trunk continues 30 below the foot.
        parts.push(
            `M${x} ${y - tall}l${w} ${h}h${-Math.round(w * 0.4)}l${w} ${h}h${-Math.round(w * 0.5)}l${Math.round(w * 1.1)} ${h}h${-Math.round(w * 1.8)}V${y + 30}h-6V${y - tall + 3 * h}h${-Math.round(w * 1.8)}l${Math.round(w * 1.1)} ${-h}h${-Math.round(w * 0.5)}l${w} ${-h}h${-Math.round(w * 0.4)}z`,
        )
    }
    sheet.path(parts.join(""), fill)
}

export function grass(sheet: Sheet, base: number, length: number, color: string) {
    const { random, width } = sheet
    const blades = Array.from({ length: 60 * (width / 480) ** 0.7 }, () => {
        const tall = Math.round(length * random.between(0.5, 1.2))
        // Blades are rooted 12 below `base` and lean to the right more often than to the left.
        return `M${Math.round(random.next() * width)} ${base + 12}q2 ${-Math.round(tall * 0.6)} ${random.integer(-6, 14)} ${-tall}`
    })
    sheet.line(blades.join(""), color, 3)
}

export function wires(sheet: Sheet, color: string, top = 70) {
    const { random, width } = sheet
    const first = random.between(0.04, 0.2) * width
    // Enough poles to pass the right edge: a width of 480 gives three, the last of them at least
    // 800 from the left.
    const poles = Array.from({ length: Math.ceil(width / 420) + 1 }, (_, index) => first + index * 400)
    for (const [index, x] of poles.entries()) {
        sheet.path(
            `M${Math.round(x) - 4} 640V${top}h8V640zM${Math.round(x) - 38} ${top + 18}h76v5h-76zM${Math.round(x) - 30} ${top + 42}h60v5h-60z`,
            color,
        )
        // The last pole has no successor, so its wires run on for the usual 400.
        const next = (poles[index + 1] ?? x + 400) - x
        const wire = (dx: number, y: number) =>
            `M${Math.round(x + dx)} ${y}q${Math.round(next / 2)} 62 ${Math.round(next)} 0`
        sheet.line(
            [wire(-36, top + 18), wire(36, top + 18), wire(-28, top + 42), wire(28, top + 42)].join(""),
            color,
            1.6,
        )
    }
}

export function rainfall(sheet: Sheet, color = "#dfe9ff", amount = 1) {
    const near = (sheet.width / 480) ** 0.7 * amount
    // Thin, faint drops look distant. The longer and stronger ones seem closer.
    sheet.marks(scattered(sheet, 70 * near), color, 1.2, { length: 20, slant: -5, opacity: 0.35 })
    sheet.marks(scattered(sheet, 26 * near), color, 1.8, { length: 34, slant: -8, opacity: 0.5 })
}

export function snowfall(sheet: Sheet, color = "#fff") {
    const near = (sheet.width / 480) ** 0.7
    sheet.marks(scattered(sheet, 60 * near), color, 3, { opacity: 0.6 })
    sheet.marks(scattered(sheet, 24 * near), color, 6, { opacity: 0.8 })
    // A few large, pale flakes seem to float right in front of the viewer.
    sheet.marks(scattered(sheet, 6 * near), color, 12, { opacity: 0.35 })
}

export function petals(sheet: Sheet, colors: readonly string[], count = 26) {
    const near = (sheet.width / 480) ** 0.7
    // `count` is shared among the colors: 26 petals in two colors make 13 of each at a width of
    // 480.
    for (const color of colors)
        sheet.marks(scattered(sheet, (count / colors.length) * near), color, 6, { length: 4, slant: 5, opacity: 0.9 })
}

export function birds(sheet: Sheet, x: number, y: number, count: number, color: string) {
    const { random } = sheet
    const wings = Array.from({ length: count }, () => {
        const s = random.integer(5, 15)
        // Two arches side by side form the wings, together 3.2 times `s` wide.
        return `M${Math.round(x + random.between(-110, 110))} ${Math.round(y + random.between(-50, 50))}q${s} ${-s} ${s * 1.6} 0q${s * 0.6} ${-s} ${s * 1.6} 0`
    })
    sheet.line(wings.join(""), color, 2.6)
}
