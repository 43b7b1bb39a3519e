/** As clocks show it: 1:15, or 1:02:05 from one hour on. */
export function formatPlaybackTime(time: number): string {
    const sign = time < 0 ? "-" : ""
    const whole = Math.floor(Math.abs(time))
    const hours = Math.floor(whole / 3600)
    const minutes = Math.floor((whole % 3600) / 60)
    const seconds = String(whole % 60).padStart(2, "0")
    return hours > 0 ? `${sign}${hours}:${String(minutes).padStart(2, "0")}:${seconds}` : `${sign}${minutes}:${seconds}`
}

/** Cast devices are told of in minutes, however many. */
export function formatCastTime(time: number): string {
    return `${Math.floor(time / 60)}:${String(Math.floor(time % 60)).padStart(2, "0")}`
}

/** A duration of a second or less stands for one that isn't known yet. */
export function isKnownDuration(duration: number): boolean {
    return duration > 1
}
