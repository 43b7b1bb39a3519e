import { createContext, useContext } from "react"

export const ShrinkPlayerContext = createContext<(() => void) | null>(null)

/** Returns a function that turns the player into a mini-player. Null if the player is part of a page. */
export function useShrinkPlayer(): (() => void) | null {
    return useContext(ShrinkPlayerContext)
}
