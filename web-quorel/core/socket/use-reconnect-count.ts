import { useAtomValue } from "jotai"
import { useState } from "react"
import { websocketConnectedAtom } from "./socket-state"

/**
 * Returns how often the page has reconnected to the server since the component mounted. If the component mounts without
 * a connection, the first one doesn't count.
 */
export function useReconnectCount(): number {
    const isConnected = useAtomValue(websocketConnectedAtom)
    const [state, setState] = useState({ wasConnected: isConnected, connections: Number(isConnected) })
    if (isConnected !== state.wasConnected)
        setState({ wasConnected: isConnected, connections: state.connections + Number(isConnected) })
    return Math.max(0, state.connections - 1)
}
