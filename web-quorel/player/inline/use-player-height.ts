import { type RefObject, useLayoutEffect } from "react"

/** The list beside the player is as tall as that. */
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
