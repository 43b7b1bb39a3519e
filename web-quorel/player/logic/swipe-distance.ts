/** Swipes that are shorter than this fraction of the window's width seek more precisely. */
const FINE_UP_TO = 0.25

/**
 * Converts the length of a swipe, as a fraction of the window's width, to the fraction of the duration to seek by. Both
 * are negative for swipes to the left.
 */
export function swipeDistance(share: number): number {
    return Math.abs(share) < FINE_UP_TO ? (share * Math.abs(share)) / FINE_UP_TO : share
}
