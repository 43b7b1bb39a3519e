import { useAtomValue, useSetAtom, useStore } from "jotai"
import { useEffect } from "react"
import { joinMainTabElection } from "./main-tab-election"
import { ServerConnection } from "./server-connection"
import { isMainTabAtom, websocketAtom } from "./socket-state"

/** Keeps the page connected to the server and takes part in the main-tab election while mounted. Renders nothing. */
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
