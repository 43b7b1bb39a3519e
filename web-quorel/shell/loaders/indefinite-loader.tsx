import { useEffect, useState } from "react"
import { createLogger } from "@/core/browser/logger"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { ProgressBar } from "@/ui/feedback/progress-bar"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

const log = createLogger("IndefiniteLoader")

/**
 * The loader disappears if no task starts or ends for this time, in ms. The server may never report the end of a task.
 */
const LONGEST_SILENCE = 180_000

/** Shows that the server is busy with tasks of unknown duration. */
export function IndefiniteLoader() {
    const [ids, setIds] = useState<string[]>([])

    const show = useLatestCallback((id: string | null | undefined) => {
        if (!id) return
        log.info("Showing indefinite loader", id)
        setIds((shown) => (shown.includes(id) ? shown : [...shown, id]))
    })
    const hide = useLatestCallback((id: string | null | undefined) => {
        if (!id) return
        log.info("Hiding indefinite loader", id)
        setIds((shown) => shown.filter((each) => each !== id))
    })
    useWebsocketMessageListener({ type: "show-indefinite-loader", onMessage: show })
    useWebsocketMessageListener({ type: "hide-indefinite-loader", onMessage: hide })

    useEffect(() => {
        if (ids.length === 0) return
        const timeout = setTimeout(() => setIds([]), LONGEST_SILENCE)
        return () => clearTimeout(timeout)
    }, [ids])

    if (ids.length === 0) return null
    return (
        <div data-indefinite-loader className="pointer-events-none fixed inset-x-0 top-0 z-progress bg-gray-950">
            <ProgressBar size="xs" isIndeterminate aria-label="The server is busy" className="rounded-none" />
        </div>
    )
}
