import { atom, useAtomValue, useStore } from "jotai"
import { useEffect } from "react"
import { useServerStatus } from "@/core/state/server-status"
import { tovCommandOpenAtom } from "@/core/state/tov-command"
import { mediaPreviewModalAtom } from "@/entry/preview/media-preview-modal-state"
import { libraryExplorerOpenAtom } from "@/local-files/library-explorer-state"
import { MpvCore } from "@/native-player/screen/mpv-core"
import { serverPlayerAtom } from "@/playback/streams/stream-state"
import { NativePlayerHost } from "@/player/host/native-player-host"

/**
 * The built-in player that the settings choose. Both wait for the server's word from the first moment, else a click
 * right after the page has loaded would open nothing; the players themselves load when they are needed.
 */
export function PlayerHost() {
    const isMpv = useServerStatus()?.settings?.mediaPlayer?.mpvVortaEnabled === true
    useUncoverPlayer()
    return isMpv ? <MpvCore /> : <NativePlayerHost />
}

const isPlayerLargeAtom = atom((get) => get(serverPlayerAtom)?.isMini === false)

/** What lies over the page would cover a player that opens. */
function useUncoverPlayer(): void {
    const store = useStore()
    const isLarge = useAtomValue(isPlayerLargeAtom)
    useEffect(() => {
        if (!isLarge || isFillingIn()) return
        store.set(mediaPreviewModalAtom, undefined)
        store.set(libraryExplorerOpenAtom, false)
        store.set(tovCommandOpenAtom, false)
    }, [store, isLarge])
}

/** What is typed there would be lost, and its rest would become the player's keys. */
function isFillingIn(): boolean {
    const focused = document.activeElement
    return (
        (focused instanceof HTMLInputElement && focused.value !== "") || !!document.querySelector("[role=dialog] form")
    )
}
