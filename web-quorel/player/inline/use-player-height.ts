import { type RefObject, useLayoutEffect } from "react"

/** Sets a CSS variable to the player's height, so that the episode list next to it has the same height. */
export function usePlayerHeight(
    player: RefObject<HTMLElement | null>,
    container: RefObject<HTMLElement | null>,
    isEnabled: boolean,
): void {
    useLayoutEffect(() => {
        const element = player.current
        if (!element || !isEnabled) return
        const observer = new ResizeObserver(() =>
            container.current?.style.setProperty("--player-height", `${element.offsetHeight}px`),
        )
        observer.observe(element)
        return () => observer.disconnect()
    }, [player, container, isEnabled])
}
