import { useStore } from "jotai"
import { useEffect } from "react"
import { useIsMobile } from "@/core/browser/window-width"
import { videoCoreContainerSizeAtom, videoCoreIsMobileAtom } from "@/core/state/video-core-ui"

/** Stores the size of the video element, at most once per animation frame, and whether the mobile layout applies. */
export function useLayoutState(video: HTMLVideoElement | null): void {
    const player = useStore()
    const { isMobile } = useIsMobile()

    useEffect(() => player.set(videoCoreIsMobileAtom, isMobile), [player, isMobile])

    useEffect(() => {
        if (!video) return
        let frame = 0
        const observer = new ResizeObserver(([entry]) => {
            if (!entry) return
            cancelAnimationFrame(frame)
            frame = requestAnimationFrame(() => {
                const { width, height } = entry.contentRect
                const known = player.get(videoCoreContainerSizeAtom)
                if (known.width !== width || known.height !== height) {
                    player.set(videoCoreContainerSizeAtom, { width, height })
                }
            })
        })
        observer.observe(video)
        return () => {
            observer.disconnect()
            cancelAnimationFrame(frame)
        }
    }, [player, video])
}
