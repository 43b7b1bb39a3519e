import { useEffect, useState } from "react"
import { type PointerZone, pointerZoneAt } from "../../logic/pointer-zone"
import { pointerAreaOf } from "./pointer-area"

/** Where the mouse is in the player; without an element it stays outside. A finger is nowhere before it presses. */
export function usePointerZone(player: HTMLElement | null, isMiniPlayer: boolean): PointerZone | undefined {
    const [zone, setZone] = useState<PointerZone | undefined>("outside")

    useEffect(() => {
        if (!player) return
        const end = new AbortController()
        const { signal } = end
        // The mini-player moves with the pointer, so its place is asked for each time.
        const follow = ({ pointerType, clientY }: PointerEvent) => {
            const { top, height } = player.getBoundingClientRect()
            setZone(pointerType === "touch" ? undefined : pointerZoneAt(clientY - top, height, isMiniPlayer))
        }
        const leave = ({ pointerType }: PointerEvent) => setZone(pointerType === "touch" ? undefined : "outside")
        const area = pointerAreaOf(player)
        area.addEventListener("pointerenter", follow, { signal })
        area.addEventListener("pointermove", follow, { signal })
        area.addEventListener("pointerleave", leave, { signal })
        area.addEventListener("pointercancel", leave, { signal })
        return () => end.abort()
    }, [player, isMiniPlayer])

    return zone
}
