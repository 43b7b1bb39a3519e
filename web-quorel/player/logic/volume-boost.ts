/** Factors by which the video's audio is amplified. */
export const VOLUME_BOOST_OPTIONS = [
    { label: "Off", value: 1 },
    { label: "125%", value: 1.25 },
    { label: "150%", value: 1.5 },
    { label: "200%", value: 2 },
    { label: "250%", value: 2.5 },
    { label: "300%", value: 3 },
]

const STEP = 0.25

export function stepVolumeBoost(factor: number, direction: 1 | -1): number {
    return clampVolumeBoost(factor + direction * STEP)
}

export function clampVolumeBoost(factor: number): number {
    if (!Number.isFinite(factor)) return 1
    return Math.min(Math.max(Math.round(factor * 100) / 100, 1), 3)
}

export function formatVolumeBoostLabel(factor: number): string {
    return factor <= 1 ? "Off" : `${Math.round(factor * 100)}%`
}
