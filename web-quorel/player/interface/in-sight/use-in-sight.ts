import { atom, useAtom, useStore } from "jotai"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { inSightDataAtom, inSightOpenAtom } from "../../state/in-sight"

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
        const video = player.get(videoCoreVideoElementAtom)
        setOpen(isOpening)
        if (isOpening) {
            player.set(wasPlayingAtom, video?.paused === false)
            video?.pause()
        } else if (player.get(wasPlayingAtom)) {
            video?.play().catch(() => {})
        }
    })
    return { open, toggleOpen, data, setData }
}
