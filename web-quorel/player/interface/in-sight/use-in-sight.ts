import { atom, useAtom, useStore } from "jotai"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { inSightDataAtom, inSightOpenAtom } from "../../state/in-sight"
import { playerTransportAtom } from "../../state/player-transport"

/** Whoever closes the panel lets the film go on that whoever opened it has paused. */
const wasPlayingAtom = atom(false)

/** The characters of what plays. The film waits while the user looks at them. */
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
            player.set(wasPlayingAtom, transport?.isPaused === false)
            transport?.pause()
        } else if (player.get(wasPlayingAtom)) {
            transport?.play()
        }
    })
    return { open, toggleOpen, data, setData }
}
