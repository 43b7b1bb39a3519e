/*
 * Draws a settings record once its request has data, and fetches it again on each
 * "settings-changed" message from the websocket. Without data it shows a spinner or an error with
 * a retry.
 */
import type { ReactNode } from "react"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"

interface LiveRecordProps<Stored> {
    request: { data?: Stored; isLoading: boolean; isLoadingError: boolean; refetch: () => unknown }
    children: (record: NonNullable<Stored>) => ReactNode
}

/** Draws what a request for settings has brought, and what it brings when they are changed elsewhere. */
export function LiveRecord<Stored>({ request, children }: LiveRecordProps<Stored>) {
    const { data, isLoading, isLoadingError, refetch } = request
    useWebsocketMessageListener({ type: "settings-changed", onMessage: () => void refetch() })

    // Data is tested first, so a record that is already there stays visible during a new fetch.
    if (data) return children(data)
    if (isLoading) return <LoadingSpinner />
    if (isLoadingError) return <LuffyError reset={refetch}>Could not load these settings.</LuffyError>
    return null
}
