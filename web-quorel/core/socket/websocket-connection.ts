import { useAtomValue, useSetAtom, useStore } from "jotai"
import { useEffect } from "react"
import { joinMainTabElection } from "./main-tab-election"
import { ServerConnection } from "./server-connection"
import { isMainTabAtom, websocketAtom } from "./socket-state"

/** Holds the page's socket and its part in the main-tab election for as long as it is mounted. Draws nothing. */
export function WebsocketConnection(): null {
    const store = useStore()
    const socket = useAtomValue(websocketAtom)
    const setIsMainTab = useSetAtom(isMainTabAtom)

    useEffect(() => {
        const connection = new ServerConnection(store)
        connection.start()
        return () => connection.stop()
    }, [store])

    useEffect(() => joinMainTabElection(socket, setIsMainTab), [socket, setIsMainTab])

    return null
}
