/*
 * Puts the watch party chat into a player menu and shows a badge with the number of unread
 * messages. One condition, isShown, controls both the button and the shared atoms that tell other
 * code where the chat is. The name of the open menu decides whether the chat counts as collapsed.
 * The unread count drives the badge and a short message over the video, and a click on the button
 * sets it back to zero.
 */
import { useAtom, useAtomValue, useSetAtom } from "jotai"
import { MessageCircle } from "lucide-react"
import { useEffect } from "react"
import { videoCoreMiniPlayerAtom, videoCoreOpenMenuAtom } from "@/core/state/video-core-ui"
import { useWatchPartySession } from "@/playback/covena/covena-state"
import {
    watchPartyChatCollapsedAtom,
    watchPartyChatInPlayerAtom,
    watchPartyChatUnreadCountAtom,
} from "@/playback/covena/watch-party-chat-state"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { hasLoader } from "@/ui/layout/place"
import { WatchPartyChat } from "../../places"
import { showOverlayFeedbackAtom } from "../../state/overlay-feedback"
import { type PlayerControlIcon, VideoCoreControlButton } from "../buttons/control-button"
import { VideoCoreMenu } from "./menu"

const MENU = "watch-party-chat"
const ICONS: PlayerControlIcon[] = [["default", MessageCircle]]

/**
 * Button that opens the watch party's chat in the player. While the button is visible, the page hides its own chat
 * panel.
 */
export function VideoCoreWatchPartyChatButton() {
    const { watchPartySession, isParticipant } = useWatchPartySession()
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    // All four conditions must hold: a loader for the chat component, a player of normal size, a
    // session, and participation in it.
    const isShown = hasLoader(WatchPartyChat) && !isMiniPlayer && !!watchPartySession && isParticipant
    const [unreadCount, setUnreadCount] = useAtom(watchPartyChatUnreadCountAtom)
    // Both hooks run before the early return, so they keep running while the button is hidden.
    // That lets useChatPlace release the chat as soon as isShown turns false.
    useChatPlace(isShown)
    useNewMessageFeedback(unreadCount)
    if (!isShown) return null

    return (
        <VideoCoreMenu
            name={MENU}
            isDrawer
            sideOffset={8}
            className="max-h-[70dvh] w-[30rem] max-w-full lg:max-h-[70dvh]"
            trigger={
                <VideoCoreControlButton
                    icons={ICONS}
                    state="default"
                    aria-label="Watch party chat"
                    onClick={() => setUnreadCount(0)}
                >
                    {unreadCount > 0 && (
                        <span className="absolute top-1 right-1 grid h-4 min-w-4 place-items-center rounded-full bg-red-600 px-1 font-bold text-2xs">
                            {unreadCount}
                        </span>
                    )}
                </VideoCoreControlButton>
            }
        >
            <WatchPartyChat layout="videocore" />
        </VideoCoreMenu>
    )
}

function useChatPlace(isShown: boolean): void {
    const setInPlayer = useSetAtom(watchPartyChatInPlayerAtom)
    const setCollapsed = useSetAtom(watchPartyChatCollapsedAtom)
    const isOpen = useAtomValue(videoCoreOpenMenuAtom) === MENU

    // The cleanup runs when the button is hidden and also when it is unmounted, so the atom
    // doesn't keep claiming that the chat is in the player.
    useEffect(() => {
        if (!isShown) return
        setInPlayer(true)
        return () => setInPlayer(false)
    }, [isShown, setInPlayer])

    useEffect(() => {
        // While the button is shown, collapsed is the opposite of the menu being open. Once it is
        // hidden, the last value stays untouched.
        if (isShown) setCollapsed(!isOpen)
    }, [isShown, isOpen, setCollapsed])
}

function useNewMessageFeedback(unreadCount: number): void {
    const showFeedback = useSetAtom(showOverlayFeedbackAtom)
    useUpdateEffect(() => {
        // The check for zero keeps a click on the button, which resets the count, from showing a
        // message about no messages.
        if (unreadCount > 0) showFeedback({ message: `New chat message (${unreadCount})`, duration: 1000 })
    }, [unreadCount])
}
