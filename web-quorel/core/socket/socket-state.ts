import { atom, useAtomValue } from "jotai"
import { createContext, type RefObject, useLayoutEffect, useRef } from "react"

/** The page's one socket to the server, from the moment it starts to connect. */
export const websocketAtom = atom<WebSocket | null>(null)

export const WebsocketContext = createContext<WebSocket | null>(null)

export const websocketConnectedAtom = atom(false)

/** Reconnects scheduled since the socket was last open. */
export const websocketRetryCountAtom = atom(0)

export const clientIdAtom = atom<string | null>(null)

/** Whether this page holds the main-tab claim. Only the election writes it. */
export const isMainTabAtom = atom(false)

export function useIsMainTab(): boolean {
    return useAtomValue(isMainTabAtom)
}

/** For callbacks that outlive the render that made them. */
export function useIsMainTabRef(): RefObject<boolean> {
    const isMainTab = useIsMainTab()
    const ref = useRef(isMainTab)
    useLayoutEffect(() => {
        ref.current = isMainTab
    }, [isMainTab])
    return ref
}
