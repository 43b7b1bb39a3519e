// Limits and step of the speed control in the settings menu. Keyboard shortcuts have wider limits.
export const MIN_SPEED = 0.25
export const MAX_SPEED = 2
export const SPEED_STEP = 0.05

const SLOWEST_BY_KEY = 0.2
const FASTEST_BY_KEY = 8

export function formatSpeed(rate: number): string {
    return `${rate.toFixed(2)}x`
}

/** Rounds the result, because 1.1 + 0.1 would otherwise be 1.2000000000000002. */
export function stepSpeed(rate: number, step: number, slowest = MIN_SPEED, fastest = MAX_SPEED): number {
    return Math.min(Math.max(Math.round((rate + step) * 100) / 100, slowest), fastest)
}

export function stepSpeedByKey(rate: number, step: number): number {
    return stepSpeed(rate, step, SLOWEST_BY_KEY, FASTEST_BY_KEY)
}
