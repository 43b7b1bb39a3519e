import { atom, useAtomValue } from "jotai"
import { createContext, type RefObject, useLayoutEffect, useRef } from "react"

/** The page's only socket to the server, set as soon as it starts to connect. */
export const websocketAtom = atom<WebSocket | null>(null)

export const WebsocketContext = createContext<WebSocket | null>(null)

export const websocketConnectedAtom = atom(false)

/** Number of reconnects scheduled since the socket was last open. */
export const websocketRetryCountAtom = atom(0)

export const clientIdAtom = atom<string | null>(null)

/** True if plugins may open dialogs and access the DOM in this page. Set by `joinMainTabElection`. */
export const isMainTabAtom = atom(false)

export function useIsMainTab(): boolean {
    return useAtomValue(isMainTabAtom)
}

/** Like `useIsMainTab`, but returns a ref, so that callbacks from earlier renders can read the current value. */
export function useIsMainTabRef(): RefObject<boolean> {
    const isMainTab = useIsMainTab()
    const ref = useRef(isMainTab)
    useLayoutEffect(() => {
        ref.current = isMainTab
    }, [isMainTab])
    return ref
}
