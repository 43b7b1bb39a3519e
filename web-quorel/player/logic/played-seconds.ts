/** Returns how many seconds of the current stream have been played. Seeking doesn't count. */
export function measurePlayedSeconds({ played }: HTMLVideoElement): number {
    let seconds = 0
    for (let index = 0; index < played.length; index++) seconds += played.end(index) - played.start(index)
    return seconds
}
