import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"

/** What a request for settings has brought, and brings again when they are changed elsewhere. */
export function useLiveRecord<Stored>({ data, refetch }: { data?: Stored; refetch: () => unknown }) {
    useWebsocketMessageListener({ type: "settings-changed", onMessage: () => void refetch() })
    return data
}
