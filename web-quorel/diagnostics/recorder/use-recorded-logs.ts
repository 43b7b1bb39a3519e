import { useQueryClient } from "@tanstack/react-query"
import { type RefObject, useCallback, useContext, useLayoutEffect, useRef, useState } from "react"
import { usePathname } from "@/core/navigation/router"
import { WebsocketContext } from "@/core/socket/socket-state"
import { captureClicks } from "./capture/capture-clicks"
import { captureConsole } from "./capture/capture-console"
import { captureMessages } from "./capture/capture-messages"
import { capturePage } from "./capture/capture-page"
import { captureQueries } from "./capture/capture-queries"
import { captureRequests } from "./capture/capture-requests"
import { createRecordedLogs, type RecordedLogs } from "./recorded-logs"

/**
 * Records what happens on the page until the component unmounts. `endCapture` ends the recording earlier, but socket
 * messages and navigations are still recorded. If the current page isn't `lastPathname`, the recording starts with a
 * navigation from there to the current page.
 */
export function useRecordedLogs(lastPathname: RefObject<string>): { logs: RecordedLogs; endCapture: () => void } {
    const client = useQueryClient()
    const socket = useContext(WebsocketContext)
    const pathname = usePathname()
    const [logs] = useState(createRecordedLogs)
    const endings = useRef<(() => void)[]>([])
    const endCapture = useCallback(() => {
        for (const end of endings.current.splice(0)) end()
    }, [])

    useLayoutEffect(() => {
        endings.current = [
            captureRequests(logs),
            captureConsole(logs),
            captureClicks(logs),
            captureQueries(logs, client),
            capturePage(logs),
        ]
        return endCapture
    }, [logs, client, endCapture])

    useLayoutEffect(() => (socket ? captureMessages(logs, socket) : undefined), [logs, socket])

    useLayoutEffect(() => {
        const from = lastPathname.current
        lastPathname.current = pathname
        if (from !== pathname) logs.navigationLogs.push({ from, to: pathname, timestamp: new Date().toISOString() })
    }, [logs, pathname, lastPathname])

    return { logs, endCapture }
}
