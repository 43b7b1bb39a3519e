/*
 * Decides whether the player is at full size or a mini-player, and what Escape, Back and Forward
 * do to it. The size is in an atom, and the various ways to shrink the player go through `shrink`.
 * Full-screen state is read from the store at the moment of the action, so changes to it don't
 * render this hook.
 */
import { useAtom, useSetAtom, useStore } from "jotai"
import { useEffect } from "react"
import { useKeyBinding } from "@/core/browser/use-key-binding"
import { useHistoryLayer } from "@/core/navigation/use-history-layer"
import {
    videoCoreFullscreenAtom,
    videoCoreMiniPlayerActiveAtom,
    videoCoreMiniPlayerAtom,
} from "@/core/state/video-core-ui"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { fullscreenManagerAtom } from "../../state/player-managers"
import { useInSight } from "../in-sight/use-in-sight"
import { runMiniPlayerViewTransition } from "./mini-player-view-transition"

/**
 * Lets the user shrink the player with the Escape key or the browser's Back button. In the mini-player, Escape asks
 * whether to end the stream.
 */
export function usePlayerSize(isOpen: boolean) {
    const player = useStore()
    const [isMiniPlayer, setMiniPlayer] = useAtom(videoCoreMiniPlayerAtom)
    // The question belongs to an open mini-player: it resets when the player closes or grows.
    const [isAskingToEnd, setAskingToEnd] = useResettingState(isOpen && isMiniPlayer, false)
    const { toggleOpen: toggleInSight } = useInSight()

    const shrink = useLatestCallback(async () => {
        if (isMiniPlayer) return
        toggleInSight(false)
        // Full screen has to end before the player shrinks. If exiting fails, the error skips the
        // next line and the player keeps its size.
        if (player.get(videoCoreFullscreenAtom)) await player.get(fullscreenManagerAtom)?.exitFullscreen()
        runMiniPlayerViewTransition(() => setMiniPlayer(true))
    })

    // Runs only if nothing above the player, such as a menu, has handled the key press.
    useKeyBinding(isOpen ? "escape" : null, () => {
        if (isMiniPlayer) setAskingToEnd(true)
        else if (player.get(videoCoreFullscreenAtom)) void player.get(fullscreenManagerAtom)?.exitFullscreen()
        else shrink()
        return false
    })

    useHistoryLayer({
        name: "videoCoreDrawer",
        isOpen: isOpen && !isMiniPlayer,
        onBack: shrink,
        // Going forward after the player has closed must not change the stored size.
        onForward: () => isOpen && setMiniPlayer(false),
    })
    useMiniPlayerMirror(isMiniPlayer)

    return {
        isMiniPlayer,
        shrink,
        isAskingToEnd,
        setAskingToEnd,
    }
}

function useMiniPlayerMirror(isMiniPlayer: boolean): void {
    const setMiniPlayerActive = useSetAtom(videoCoreMiniPlayerActiveAtom)
    useEffect(() => {
        setMiniPlayerActive(isMiniPlayer)
        // Unmounting clears the mirrored value, while the atom with the chosen size stays as it
        // is.
        return () => setMiniPlayerActive(false)
    }, [isMiniPlayer, setMiniPlayerActive])
}
