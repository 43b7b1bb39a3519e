import type { SyntheticEvent } from "react"

const keepInside = (event: SyntheticEvent) => event.stopPropagation()

/** For text fields in a player: what is typed there is never a key of the player's. */
export const TYPED_INSIDE = { onKeyDown: keepInside, onInput: keepInside }
