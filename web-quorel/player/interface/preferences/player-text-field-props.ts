import type { SyntheticEvent } from "react"

const keepInside = (event: SyntheticEvent) => event.stopPropagation()

/** Props for text fields inside a player. They stop key presses in the field from reaching the player's shortcuts. */
export const PLAYER_TEXT_FIELD_PROPS = { onKeyDown: keepInside, onInput: keepInside }
