import { useAtomValue, useStore } from "jotai"
import { useEffect } from "react"
import { isEditableTarget } from "@/core/browser/editable-target"
import { isKeyOfFocusedControl } from "@/core/browser/focused-control"
import { videoCoreKeybindingsAtom } from "@/core/state/player-keybindings"
import {
    videoCoreContainerElementAtom,
    videoCoreFullscreenAtom,
    videoCoreMiniPlayerAtom,
    videoCoreVideoElementAtom,
} from "@/core/state/video-core-ui"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { findKeyCommand } from "../../logic/player-keys"
import { videoCorePreferencesModalOpenAtom } from "../../state/player-dialogs"
import { useKeyActions } from "./use-key-actions"
import type { KnownChapters } from "./use-seek-keys"

interface VideoCoreKeybindingControllerProps extends KnownChapters {
    active: boolean
}

/** Steers the player from the keyboard. A key that it takes does nothing else. */
export function VideoCoreKeybindingController({ active, ...chapters }: VideoCoreKeybindingControllerProps) {
    const player = useStore()
    const hasVideo = useAtomValue(videoCoreVideoElementAtom) !== null
    const perform = useKeyActions(chapters)

    const handlePress = useLatestCallback((event: KeyboardEvent) => {
        if (event.defaultPrevented || player.get(videoCorePreferencesModalOpenAtom) || isForOthers(event)) return
        const command = findKeyCommand(event, {
            bindings: player.get(videoCoreKeybindingsAtom),
            isFullscreen: player.get(videoCoreFullscreenAtom),
            isMiniPlayer: player.get(videoCoreMiniPlayerAtom),
        })
        if (!command) return
        event.preventDefault()
        perform(command)
    })

    /** The user types, or the focus is on a control that isn't the player's own. */
    const isForOthers = (event: KeyboardEvent): boolean => {
        if (isEditableTarget(event.target) || isEditableTarget(document.activeElement)) return true
        const container = player.get(videoCoreContainerElementAtom)
        const isOnPlayer = event.target instanceof Node && container?.contains(event.target)
        const isOnPanel =
            event.target instanceof Element &&
            event.target.closest("[role=dialog]") !== container?.closest("[role=dialog]")
        return (!isOnPlayer || isOnPanel) && isKeyOfFocusedControl(event)
    }

    useEffect(() => {
        if (!active || !hasVideo) return
        document.addEventListener("keydown", handlePress)
        return () => document.removeEventListener("keydown", handlePress)
    }, [active, hasVideo, handlePress])

    return null
}
