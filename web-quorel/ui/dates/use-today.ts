import { isSameDay } from "date-fns"
import { useEffect, useState } from "react"

const MINUTE = 60_000

const isSameTenMinutes = (one: Date, other: Date) =>
    Math.floor(one.getTime() / (10 * MINUTE)) === Math.floor(other.getTime() / (10 * MINUTE))

/** The present day. Its reader is drawn anew at midnight, and when the computer has slept. */
export const useToday = (): Date => useTime(isSameDay)

/** For texts such as "in 3 hours": draws its reader anew every ten minutes. */
export function usePassingTime(): void {
    useTime(isSameTenMinutes)
}

function useTime(isSame: (one: Date, other: Date) => boolean): Date {
    const [time, setTime] = useState(() => new Date())

    useEffect(() => {
        let checkedAt = Date.now()
        const clock = setInterval(() => {
            const now = new Date()
            // Asleep, a computer runs no timers.
            const hasSlept = now.getTime() - checkedAt > 2 * MINUTE
            checkedAt = now.getTime()
            setTime((shown) => (hasSlept || !isSame(shown, now) ? now : shown))
        }, MINUTE)
        return () => clearInterval(clock)
    }, [isSame])

    return time
}
