/** Shares of the window's width. Up to there a swipe is finer the shorter it is. */
const FINE_UP_TO = 0.25

/** How much of the film a finger passes over, by how much of the window it has crossed; to the left both are negative. */
export function swipeDistance(share: number): number {
    return Math.abs(share) < FINE_UP_TO ? (share * Math.abs(share)) / FINE_UP_TO : share
}
