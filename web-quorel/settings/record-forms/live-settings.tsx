/*
 * Connects a settings request to the page: `RequestContent` handles waiting and failure, and a
 * websocket message triggers a new fetch through the same request, so `children` can draw the
 * newer record.
 */
import type { ReactNode } from "react"
import type { ServerQuery } from "@/core/api/server-query"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"

interface LiveRecordProps<Stored> {
    request: ServerQuery<Stored>
    children: (record: Stored) => ReactNode
}

/** Renders the result of a settings request, and reloads it when the server reports changed settings. */
export function LiveSettings<Stored>({ request, children }: LiveRecordProps<Stored>) {
    useWebsocketMessageListener({ type: "settings-changed", onMessage: () => void request.refetch() })
    // `children` isn't called for a null record, so callers can read its fields directly.
    return (
        <RequestContent request={request} placeholder={<LoadingSpinner />} explanation="Could not load these settings.">
            {(record) => record && children(record)}
        </RequestContent>
    )
}
