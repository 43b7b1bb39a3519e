import { isSameDay } from "date-fns"
import { useEffect, useState } from "react"

const MINUTE = 60_000

const isSameTenMinutes = (one: Date, other: Date) =>
    Math.floor(one.getTime() / (10 * MINUTE)) === Math.floor(other.getTime() / (10 * MINUTE))

/**
 * Returns today's date and re-renders the component when the day changes. Don't use the time of day of the returned
 * `Date`, because it isn't kept up to date.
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
