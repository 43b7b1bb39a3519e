import { useEffect, useRef, useState } from "react"

/** Delays in ms between searches. The last delay repeats. */
export const TORRENT_SEARCH_RETRY_DELAYS = [60_000, 120_000, 300_000]

interface SearchRetryOptions {
    /** True if the last search found nothing, but a later one might. */
    isNeeded: boolean
    isFetching: boolean
    /** Identifies the search. When it changes, the delays start from the beginning. */
    search: string
    refetch: () => void
}

/** Repeats the search with increasing delays. Returns the time of the next attempt. */
export function useSearchRetry({ isNeeded, isFetching, search, refetch }: SearchRetryOptions): number | undefined {
    const attempts = useRef({ search, count: 0 })
    const [nextAttemptAt, setNextAttemptAt] = useState<number>()
    const isWaiting = isNeeded && !isFetching

    useEffect(() => {
        if (!isWaiting) return
        if (attempts.current.search !== search) attempts.current = { search, count: 0 }
        const { count } = attempts.current
        const delay = TORRENT_SEARCH_RETRY_DELAYS[count] ?? TORRENT_SEARCH_RETRY_DELAYS.at(-1) ?? 0
        setNextAttemptAt(Date.now() + delay)
        const timer = setTimeout(() => {
            attempts.current.count++
            refetch()
        }, delay)
        return () => {
            clearTimeout(timer)
            setNextAttemptAt(undefined)
        }
    }, [isWaiting, search, refetch])

    return nextAttemptAt
}
