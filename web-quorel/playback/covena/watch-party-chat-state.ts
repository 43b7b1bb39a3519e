import { atom } from "jotai"
import type { WatchPartyChatMessage } from "@/core/records/covena"

/** Of the current watch party, oldest first. */
export const watchPartyChatMessagesAtom = atom<WatchPartyChatMessage[]>([])
/** Nobody reads the chat. */
export const watchPartyChatCollapsedAtom = atom(true)
/** What others wrote meanwhile. */
export const watchPartyChatUnreadCountAtom = atom(0)
/** A player shows the chat, so the page's own panel stays hidden. */
export const watchPartyChatInPlayerAtom = atom(false)
/** What the user is writing: the chat goes from the page into the player and back, and closes. */
export const watchPartyChatDraftAtom = atom("")
