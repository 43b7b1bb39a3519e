import type { Size } from "@/ui/foundation/use-element-size"

export type CardSide = "top" | "bottom" | "left" | "right"

/** In pixels, relative to the window. */
export interface Box extends Size {
    top: number
    left: number
}

const GAP = 12
const MARGIN = 16

/** Sides with equal room are preferred in this order. */
const SIDES = ["bottom", "top", "right", "left"] as const

/**
 * Returns the side of the spotlight where the card goes: the preferred one if it fits there, otherwise the one with the
 * most room.
 */
export function chooseTourPlacement(
    spotlight: Box,
    card: Size,
    viewport: Size,
    preferred: CardSide = "bottom",
    gap = GAP,
): CardSide {
    const room = {
        top: spotlight.top - gap,
        bottom: viewport.height - (spotlight.top + spotlight.height + gap),
        left: spotlight.left - gap,
        right: viewport.width - (spotlight.left + spotlight.width + gap),
    }
    const needed = preferred === "top" || preferred === "bottom" ? card.height : card.width
    if (room[preferred] >= needed) return preferred
    return SIDES.reduce((best, side) => (room[side] > room[best] ? side : best))
}

/** Returns the card's position: next to the spotlight and centered on it, but within the window's margins. */
export function positionTourCard(
    spotlight: Box,
    card: Size,
    viewport: Size,
    side: CardSide,
    gap = GAP,
): Pick<Box, "top" | "left"> {
    const centred = {
        top: spotlight.top + spotlight.height / 2 - card.height / 2,
        left: spotlight.left + spotlight.width / 2 - card.width / 2,
    }
    const { top, left } = {
        top: { ...centred, top: spotlight.top - card.height - gap },
        bottom: { ...centred, top: spotlight.top + spotlight.height + gap },
        left: { ...centred, left: spotlight.left - card.width - gap },
        right: { ...centred, left: spotlight.left + spotlight.width + gap },
    }[side]
    return {
        top: Math.min(Math.max(top, MARGIN), viewport.height - MARGIN - card.height),
        left: Math.min(Math.max(left, MARGIN), viewport.width - MARGIN - card.width),
    }
}
