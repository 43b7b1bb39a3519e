import { useStore } from "jotai"
import { useEffect } from "react"
import type { WatchPartyChatMessage } from "@/core/records/covena"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useWatchPartySession } from "../covena-state"
import {
    watchPartyChatCollapsedAtom,
    watchPartyChatDraftAtom,
    watchPartyChatMessagesAtom,
    watchPartyChatUnreadCountAtom,
} from "../watch-party-chat-state"

/** Stores the watch party's chat messages, even while no chat is shown. */
export function WatchPartyChatListener(): null {
    const store = useStore()
    const { watchPartySession, currentUserPeerId } = useWatchPartySession()
    const hasWatchParty = !!watchPartySession

    useEffect(() => {
        if (hasWatchParty) return
        store.set(watchPartyChatMessagesAtom, [])
        store.set(watchPartyChatUnreadCountAtom, 0)
        store.set(watchPartyChatDraftAtom, "")
    }, [store, hasWatchParty])

    const onMessage = useLatestCallback((message: WatchPartyChatMessage | null | undefined) => {
        if (!message) return
        store.set(watchPartyChatMessagesAtom, (messages) => [...messages, message])
        if (store.get(watchPartyChatCollapsedAtom) && message.peerId !== currentUserPeerId) {
            store.set(watchPartyChatUnreadCountAtom, (count) => count + 1)
        }
    })
    useWebsocketMessageListener({ type: "covena-watch-party-chat-message", onMessage })
    return null
}
