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
    goesOnWhileHeld,
    isSeeking,
    type PlayerKeyAction,
    type PlayerKeyCommand,
} from "../../logic/player-keys"
import { useControlFocus } from "./use-control-focus"

interface PlayerKeys {
    isActive: boolean
    perform: (command: PlayerKeyCommand) => void
    /** A key whose action can't be done now is left to the next action that has it. */
    isPossible?: (action: PlayerKeyAction) => boolean
}

/** Steers a player from the keyboard. A key that it takes does nothing else. Who follows a watch party can't seek. */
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
        if (event.repeat && !goesOnWhileHeld(command)) return
        if (!isPeer || !isSeeking(command)) perform(command)
    })

    useEffect(() => {
        if (!isActive) return
        document.addEventListener("keydown", handlePress)
        return () => document.removeEventListener("keydown", handlePress)
    }, [isActive, handlePress])
}

/** What is modal has switched off the page's pointer, and has the keys, too. */
const isBelowModal = () => document.body.style.pointerEvents === "none"

/** The user types, or has the focus on a control that the key presses. */
function isForControl(event: KeyboardEvent): boolean {
    return isEditableTarget(document.activeElement) || isKeyOfFocusedControl(event)
}
