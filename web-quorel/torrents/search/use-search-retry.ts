import { useEffect, useRef, useState } from "react"

/** The last one is repeated. */
export const TORRENT_SEARCH_RETRY_DELAYS = [60_000, 120_000, 300_000]

interface SearchRetryOptions {
    /** The last answer was empty, and the next may not be. */
    isNeeded: boolean
    isFetching: boolean
    /** Another search begins with the shortest delay again. */
    search: string
    refetch: () => void
}

/** Searches again and again, ever more rarely. Gives the time of the next attempt. */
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
