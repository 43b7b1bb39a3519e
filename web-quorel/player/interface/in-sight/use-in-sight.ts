import { atom, useAtom, useStore } from "jotai"
import { isFollowingHostAtom } from "@/playback/covena/covena-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { inSightDataAtom, inSightOpenAtom } from "../../state/in-sight"
import { playerTransportAtom } from "../../state/player-transport"

/**
 * True if opening the character panel paused the video, so that closing the panel resumes it. Shared by all callers of
 * the hook.
 */
const wasPlayingAtom = atom(false)

/**
 * Opens and closes the panel with the episode's characters. Opening the panel pauses the video, except for guests in a
 * watch party.
 */
export function useInSight() {
    const player = useStore()
    const [open, setOpen] = useAtom(inSightOpenAtom)
    const [data, setData] = useAtom(inSightDataAtom)

    const toggleOpen = useLatestCallback((force?: boolean) => {
        const isOpening = force ?? !player.get(inSightOpenAtom)
        if (isOpening === player.get(inSightOpenAtom)) return
        const transport = player.get(playerTransportAtom)
        setOpen(isOpening)
        if (isOpening) {
            const isToPause = transport?.isPaused === false && !player.get(isFollowingHostAtom)
            player.set(wasPlayingAtom, isToPause)
            if (isToPause) transport.pause()
        } else if (player.get(wasPlayingAtom)) {
            transport?.play()
        }
    })
    return { open, toggleOpen, data, setData }
}
