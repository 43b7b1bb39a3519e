import { atom } from "jotai"
import type { WatchPartyChatMessage } from "@/core/records/covena"

/** The messages of the current watch party, oldest first. */
export const watchPartyChatMessagesAtom = atom<WatchPartyChatMessage[]>([])
/** Whether the chat is collapsed. While it is, new messages count as unread. */
export const watchPartyChatCollapsedAtom = atom(true)
/** How many messages others have sent since the chat was collapsed. */
export const watchPartyChatUnreadCountAtom = atom(0)
/** True while a player has a button for the chat. The floating chat panel is then hidden. */
export const watchPartyChatInPlayerAtom = atom(false)
/** The unsent message. It's kept when the chat closes or moves between the page and the player. */
export const watchPartyChatDraftAtom = atom("")
