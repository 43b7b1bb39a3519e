import { Clock, LoaderCircle } from "lucide-react"
import { useEffect, useState } from "react"
import { Alert } from "@/ui/feedback/alert"

interface SearchRetryNoticeProps {
    isRetrying: boolean
    nextRetryAt: number | undefined
}

/** Shows the time until the search is repeated automatically. */
export function SearchRetryNotice({ isRetrying, nextRetryAt }: SearchRetryNoticeProps) {
    const seconds = useSecondsUntil(nextRetryAt)
    if (!isRetrying && nextRetryAt === undefined) return null
    return (
        <Alert
            data-torrent-search-auto-retry
            intent="info-basic"
            icon={
                isRetrying ? (
                    <LoaderCircle aria-hidden="true" className="size-5 animate-spin" />
                ) : (
                    <Clock aria-hidden="true" className="size-5" />
                )
            }
            description={
                isRetrying ? (
                    "Checking the provider again..."
                ) : (
                    <span className="tabular-nums">
                        No matching torrent found. Checking again in {formatWait(seconds)}.
                    </span>
                )
            }
        />
    )
}

function useSecondsUntil(time: number | undefined): number | undefined {
    const [now, setNow] = useState(Date.now)
    useEffect(() => {
        if (time === undefined) return
        const tick = () => setNow(Date.now())
        tick()
        const timer = setInterval(tick, 1000)
        return () => clearInterval(timer)
    }, [time])
    return time === undefined ? undefined : Math.max(0, Math.ceil((time - now) / 1000))
}

function formatWait(seconds: number | undefined): string {
    if (seconds === undefined) return "a moment"
    return seconds < 60 ? `${seconds}s` : `${Math.floor(seconds / 60)}m ${seconds % 60}s`
}
