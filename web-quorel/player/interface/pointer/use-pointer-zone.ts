import { useEffect, useState } from "react"
import { type PointerZone, pointerZoneAt } from "../../logic/pointer-zone"
import { pointerAreaOf } from "./pointer-area"

/** Returns the zone of the player that the mouse is in. Undefined for touch input. */
export function usePointerZone(player: HTMLElement | null, isMiniPlayer: boolean): PointerZone | undefined {
    const [zone, setZone] = useState<PointerZone | undefined>("outside")

    useEffect(() => {
        if (!player) return
        const end = new AbortController()
        const { signal } = end
        // Measure the player on each event, because dragging moves the mini-player.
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
