import { isSameDay } from "date-fns"
import { useEffect, useState } from "react"

const MINUTE = 60_000

/** The present day. Its reader is drawn anew at midnight, and when the computer has slept. */
export function useToday(): Date {
    const [today, setToday] = useState(() => new Date())

    useEffect(() => {
        let checkedAt = Date.now()
        const clock = setInterval(() => {
            const now = new Date()
            // Asleep, a computer runs no timers.
            const hasSlept = now.getTime() - checkedAt > 2 * MINUTE
            checkedAt = now.getTime()
            setToday((shown) => (hasSlept || !isSameDay(shown, now) ? now : shown))
        }, MINUTE)
        return () => clearInterval(clock)
    }, [])

    return today
}
