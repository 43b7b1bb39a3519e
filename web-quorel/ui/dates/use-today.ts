import { isSameDay } from "date-fns"
import { useEffect, useState } from "react"

const MINUTE = 60_000

const isSameTenMinutes = (one: Date, other: Date) =>
    Math.floor(one.getTime() / (10 * MINUTE)) === Math.floor(other.getTime() / (10 * MINUTE))

/**
 * Returns a `Date` on the current day. Its time of day may be outdated. Re-renders the component within a minute after
 * midnight or after the computer has slept.
 */
export const useToday = (): Date => useTime(isSameDay)

/** Re-renders the component every ten minutes, to update text such as "in 3 hours". */
export function useTimedRerender(): void {
    useTime(isSameTenMinutes)
}

function useTime(isSame: (one: Date, other: Date) => boolean): Date {
    const [time, setTime] = useState(() => new Date())

    useEffect(() => {
        let checkedAt = Date.now()
        const clock = setInterval(() => {
            const now = new Date()
            // Timers don't run while the computer sleeps, so a long gap between two checks means that it slept.
            const hasSlept = now.getTime() - checkedAt > 2 * MINUTE
            checkedAt = now.getTime()
            setTime((shown) => (hasSlept || !isSame(shown, now) ? now : shown))
        }, MINUTE)
        return () => clearInterval(clock)
    }, [isSame])

    return time
}
