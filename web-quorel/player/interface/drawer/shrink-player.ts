import { createContext, useContext } from "react"

export const ShrinkPlayerContext = createContext<(() => void) | null>(null)

/** Turns the player into a mini-player, from wherever that is asked. Null for a player that is part of a page. */
export function useShrinkPlayer(): (() => void) | null {
    return useContext(ShrinkPlayerContext)
}
