/** Share of the window's width. The shorter a swipe below this limit, the more precisely it seeks. */
const FINE_UP_TO = 0.25

/**
 * Returns the share of the duration that a swipe seeks by, given the share of the window's width that it covers. Both
 * are negative for swipes to the left.
 */
export function swipeDistance(share: number): number {
    return Math.abs(share) < FINE_UP_TO ? (share * Math.abs(share)) / FINE_UP_TO : share
}
