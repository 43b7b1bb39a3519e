import { atom, useAtomValue, useStore } from "jotai"
import { useEffect } from "react"
import { useServerStatus } from "@/core/state/server-status"
import { tovCommandOpenAtom } from "@/core/state/tov-command"
import { mediaPreviewModalAtom } from "@/entry/preview/media-preview-modal-state"
import { libraryExplorerOpenAtom } from "@/local-files/library-explorer-state"
import { MpvCore } from "@/native-player/screen/mpv-core"
import { builtInPlayerAtom } from "@/playback/streams/stream-state"
import { NativePlayerHost } from "@/player/host/native-player-host"

/**
 * Mounts the built-in player that is selected in the settings. It listens for the server's events immediately, because
 * events that arrive before the listener is registered are lost. The rest of its code loads when needed.
 */
export function PlayerHost() {
    const isMpv = useServerStatus()?.settings?.mediaPlayer?.mpvVortaEnabled === true
    useUncoverPlayer()
    return isMpv ? <MpvCore /> : <NativePlayerHost />
}

const isPlayerLargeAtom = atom((get) => get(builtInPlayerAtom)?.isMini === false)

/**
 * Closes the media preview, the library explorer and the command palette when the player opens at full size or is
 * enlarged again. They stay open if the user may be entering text.
 */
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

/**
 * Whether the user may be entering text. Closing the dialog would discard the text, and further keys would control the
 * player.
 */
function isFillingIn(): boolean {
    const focused = document.activeElement
    return (
        (focused instanceof HTMLInputElement && focused.value !== "") || !!document.querySelector("[role=dialog] form")
    )
}
