export function toFiniteOrNull(value: unknown): number | null {
    return typeof value === "number" && Number.isFinite(value) ? value : null
}

/** The engine may report a flag as a boolean, a string or a number. */
export function toMpvFlag(value: unknown): boolean {
    if (typeof value === "string") return ["yes", "true", "1"].includes(value.toLowerCase())
    return typeof value === "number" ? value !== 0 : value === true
}

export interface MpvVortaMediaSize {
    width: number
    height: number
}

/**
 * Returns the display size from mpv's `video-params`, or the size without aspect correction if there is no display
 * size.
 */
export function readMediaSize(value: unknown): MpvVortaMediaSize | null {
    if (typeof value !== "object" || value === null) return null
    const { dw, dh, w, h } = value as { [name: string]: unknown }
    const width = toFiniteOrNull(dw) ?? toFiniteOrNull(w) ?? 0
    const height = toFiniteOrNull(dh) ?? toFiniteOrNull(h) ?? 0
    return width > 0 && height > 0 ? { width, height } : null
}
