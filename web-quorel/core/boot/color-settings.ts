import { type Colord, colord, extend } from "colord"
import mixPlugin from "colord/plugins/mix"

// Adds `mix()`, which blends colors in the L*a*b* color space.
extend([mixPlugin])

const NEAR_WHITE = "#f8fafc"

/** For each surface, how much of a lighter color is mixed into the background color, from 0 to 1. */
const SURFACES = {
    "--paper": 0.03,
    "--paper-lighter": 0.05,
    "--media-card-popup-background": 0.04,
    "--hover-from-background-color": 0.06,
}

const FIXED = {
    "--border": "rgba(255, 255, 255, 0.08)",
    "--muted": "rgba(255, 255, 255, 0.4)",
    "--muted-highlight": "rgba(255, 255, 255, 0.6)",
    "--subtle": "rgba(255, 255, 255, 0.06)",
    "--subtle-highlight": "rgba(255, 255, 255, 0.08)",
}

const DARK_GRAYS = { 950: 0.02, 900: 0.05, 800: 0.1 }
const LIGHT_GRAYS = { 700: 0.18, 600: 0.32, 500: 0.48, 400: 0.64, 300: 0.78, 200: 0.88, 100: 0.94, 50: 0.98 }
const BRAND_TINTS = { 50: 0.9, 100: 0.75, 200: 0.55, 300: 0.35, 400: 0.15, 500: 0 }
const BRAND_SHADES = { 600: 0.15, 700: 0.3, 800: 0.45, 900: 0.6, 950: 0.75 }

/** Returns the CSS custom properties for the user's two colors. Invalid colors count as black. */
export function getColorProperties(backgroundColor: string, accentColor: string): Record<string, string> {
    const background = colord(backgroundColor)
    const accent = colord(accentColor)
    const light = colord(NEAR_WHITE).mix(background, 0.15)
    const mid = colord(NEAR_WHITE).mix(background, 0.7)

    return {
        "--background": background.toHex(),
        ...mapValues(SURFACES, (weight) => background.mix(mid, weight).toHex()),
        ...FIXED,
        ...getScale("gray", background, mid, DARK_GRAYS),
        ...getScale("gray", background, light, LIGHT_GRAYS),
        ...getScale("brand", accent, colord("#ffffff"), BRAND_TINTS),
        ...getScale("brand", accent, colord("#000000"), BRAND_SHADES),
        "--media-accent-color": accent.toHex(),
        "--brand": accent.mix("#ffffff", 0.35).toHex(),
    }
}

/** Returns a color scale. Its values are RGB channels, such as "97 82 223", so that classes can add an opacity. */
function getScale(name: string, from: Colord, to: Colord, steps: Record<number, number>): Record<string, string> {
    return Object.fromEntries(
        Object.entries(steps).map(([step, weight]) => {
            const { r, g, b } = from.mix(to, weight).toRgb()
            return [`--color-${name}-${step}`, `${r} ${g} ${b}`]
        }),
    )
}

function mapValues(values: Record<string, number>, map: (value: number) => string): Record<string, string> {
    return Object.fromEntries(Object.entries(values).map(([name, value]) => [name, map(value)]))
}
