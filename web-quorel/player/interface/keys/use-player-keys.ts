import { useStore } from "jotai"
import { useEffect } from "react"
import { isEditableTarget } from "@/core/browser/editable-target"
import { isKeyOfFocusedControl } from "@/core/browser/focused-control"
import { videoCoreKeybindingsAtom } from "@/core/state/player-keybindings"
import { videoCoreFullscreenAtom, videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { useWatchPartySession } from "@/playback/covena/covena-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import {
    findKeyCommand,
    isSeeking,
    type PlayerKeyAction,
    type PlayerKeyCommand,
    repeatsWhileHeld,
} from "../../logic/player-keys"
import { useControlFocus } from "./use-control-focus"

interface PlayerKeys {
    isActive: boolean
    perform: (command: PlayerKeyCommand) => void
    /** Whether an action is currently possible. If not, the next action with the same key runs. */
    isPossible?: (action: PlayerKeyAction) => boolean
}

/**
 * Handles a player's keyboard shortcuts and prevents the browser's default actions for their keys. Guests in a watch
 * party can't seek.
 */
export function usePlayerKeys({ isActive, perform, isPossible }: PlayerKeys): void {
    const player = useStore()
    const { isPeer } = useWatchPartySession()
    useControlFocus()

    const handlePress = useLatestCallback((event: KeyboardEvent) => {
        if (event.defaultPrevented || isBelowModal() || isForControl(event)) return
        const command = findKeyCommand(event, {
            bindings: player.get(videoCoreKeybindingsAtom),
            isFullscreen: player.get(videoCoreFullscreenAtom),
            isMiniPlayer: player.get(videoCoreMiniPlayerAtom),
            isPossible,
        })
        if (!command) return
        event.preventDefault()
        if (event.repeat && !repeatsWhileHeld(command)) return
        if (!isPeer || !isSeeking(command)) perform(command)
    })

    useEffect(() => {
        if (!isActive) return
        document.addEventListener("keydown", handlePress)
        return () => document.removeEventListener("keydown", handlePress)
    }, [isActive, handlePress])
}

/** Whether a modal dialog is open above the player. Such a dialog disables pointer events on the page. */
const isBelowModal = () => document.body.style.pointerEvents === "none"

/** Whether the user is typing, or the focused control handles the key. */
function isForControl(event: KeyboardEvent): boolean {
    return isEditableTarget(document.activeElement) || isKeyOfFocusedControl(event)
}
