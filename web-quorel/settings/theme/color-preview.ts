/*
 * Turns a background and an accent colour into CSS custom properties and sets them inline on the
 * root element. Three tables hold offsets from a base colour; mapTints walks one table, shifts the
 * base by each entry and leaves the property name and the notation to its caller. Surfaces are
 * written as hex, the numbered gray and brand steps as bare channel numbers.
 */
import { type Colord, colord } from "colord"

/** Steps from a colour to a tint of it: in lightness, then in saturation. */
type Tint = [lightness: number, saturation?: number]

/**
 * Keys are whole property names here, while the gray and brand tables hold just the step that ends
 * the name.
 */
const SURFACES: Record<string, Tint> = {
    "--paper": [0.025],
    "--media-card-popup-background": [0.025],
    "--hover-from-background-color": [0.025, -0.05],
}

const GRAYS: Record<string, Tint> = {
    "400": [0.3, -0.2],
    "500": [0.15, -0.2],
    "600": [0.1, -0.2],
    "700": [0.08, -0.2],
    "800": [0.06, -0.2],
    "900": [0.04, -0.05],
    "950": [0.008, -0.05],
}

const BRAND: Record<string, Tint> = {
    "200": [0.35, -0.05],
    "300": [0.3, -0.05],
    "400": [0.1],
    "500": [0],
    "600": [-0.1],
    "700": [-0.15],
    "800": [-0.2],
    "900": [-0.25],
    "950": [-0.3],
}

/** A quick derivation of its own: what is saved gets the finer one of the colour settings. */
export function getPreviewProperties(backgroundColor: string, accentColor: string): Record<string, string> {
    // Opaque from here on, so the derived hex values have six digits. --background itself keeps
    // the string as it was passed.
    const background = colord(backgroundColor).alpha(1)
    const accent = colord(accentColor).alpha(1)
    return {
        "--background": backgroundColor,
        ...mapTints(background, SURFACES, (name) => name, toHex),
        ...mapTints(background, GRAYS, (step) => `--color-gray-${step}`, toTriplet),
        ...mapTints(accent, BRAND, (step) => `--color-brand-${step}`, toTriplet),
        "--brand": toHex(tint(accent, [0.35, -0.1])),
    }
}

/** A half-typed colour leaves the page as it is. */
export function applyColorPreview(backgroundColor: string, accentColor: string): void {
    // colord reads an unparsable colour as black, so without this check the page would get tints
    // of black while someone types.
    if (!colord(backgroundColor).isValid() || !colord(accentColor).isValid()) return
    const { style } = document.documentElement
    for (const [name, value] of Object.entries(getPreviewProperties(backgroundColor, accentColor))) {
        style.setProperty(name, value)
    }
}

function mapTints(
    color: Colord,
    tints: Record<string, Tint>,
    nameProperty: (key: string) => string,
    write: (color: Colord) => string,
): Record<string, string> {
    return Object.fromEntries(
        Object.entries(tints).map(([key, steps]) => [nameProperty(key), write(tint(color, steps))]),
    )
}

/**
 * Offsets are added, not multiplied, and colord clamps the result to 0 to 100%: an accent with 70%
 * lightness turns white at step 200.
 */
function tint(color: Colord, [lightness, saturation = 0]: Tint): Colord {
    return color.lighten(lightness).saturate(saturation)
}

const toHex = (color: Colord) => color.toHex()

function toTriplet(color: Colord): string {
    const { r, g, b } = color.toRgb()
    return `${r} ${g} ${b}`
}
