/** Formats seconds as 1:15, or as 1:02:05 from one hour on. */
export function formatPlaybackTime(time: number): string {
    const sign = time < 0 ? "-" : ""
    const whole = Math.floor(Math.abs(time))
    const hours = Math.floor(whole / 3600)
    const minutes = Math.floor((whole % 3600) / 60)
    const seconds = String(whole % 60).padStart(2, "0")
    return hours > 0 ? `${sign}${hours}:${String(minutes).padStart(2, "0")}:${seconds}` : `${sign}${minutes}:${seconds}`
}

/** Formats seconds as minutes and seconds, without hours, for the controls of cast devices. */
export function formatCastTime(time: number): string {
    return `${Math.floor(time / 60)}:${String(Math.floor(time % 60)).padStart(2, "0")}`
}

/** Whether the duration is known. Until then, it can be NaN or 1, the initial value of `videoCoreDurationAtom`. */
export function isKnownDuration(duration: number): boolean {
    return duration > 1
}
