import { Hourglass } from "lucide-react"
import { useEffect, useState } from "react"
import { createLogger } from "@/core/browser/logger"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { ProgressBar } from "@/ui/feedback/progress-bar"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

const log = createLogger("RateLimitLoader")

/** Shows a countdown while the server waits because of AniList's rate limit. */
export function RateLimitLoader() {
    const [{ total, remaining }, setCountdown] = useCountdown()

    const start = useLatestCallback((seconds: unknown) => {
        if (typeof seconds !== "number" || seconds <= 0) return
        log.info(`Received AniList rate limit event: retrying in ${seconds} seconds`)
        setCountdown({ total: seconds, remaining: seconds })
    })
    useWebsocketMessageListener({ type: "anilist-rate-limit", onMessage: start })

    if (remaining <= 0) return null
    return (
        <div
            data-rate-limit-loader
            className="pointer-events-none fixed inset-x-0 top-0 z-progress flex flex-col items-center gap-2"
        >
            <ProgressBar
                size="xs"
                value={(remaining / total) * 100}
                aria-label="AniList rate limit"
                className="rounded-none"
                indicatorClass="rounded-none bg-orange-400 duration-1000 ease-linear"
            />
            <p className="surface-float flex items-center gap-2 rounded-full px-3 py-1.5 text-xs tabular-nums">
                <Hourglass
                    aria-hidden="true"
                    className="size-3.5 text-orange-400 motion-safe:animate-[spin_3s_linear_infinite]"
                />
                AniList rate limit: retrying in {remaining}s
            </p>
        </div>
    )
}

function useCountdown() {
    const [countdown, setCountdown] = useState({ total: 0, remaining: 0 })

    useEffect(() => {
        if (countdown.remaining <= 0) return
        const tick = () => setCountdown({ ...countdown, remaining: countdown.remaining - 1 })
        const timeout = setTimeout(tick, 1000)
        return () => clearTimeout(timeout)
    }, [countdown])

    return [countdown, setCountdown] as const
}
