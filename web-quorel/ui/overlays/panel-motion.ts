/** How panels come and go, keyed on the state that their primitives write. With reduced motion they do so at once. */
export const ENTER = "motion-safe:data-[state=open]:animate-in"
export const FADE_AWAY = "motion-safe:data-[state=closed]:animate-out fade-out-0"

/** Out of the edge that faces the trigger. */
export const GROW_FROM_TRIGGER =
    "zoom-in-95 data-[side=bottom]:slide-in-from-top-2 data-[side=left]:slide-in-from-right-2 data-[side=right]:slide-in-from-left-2 data-[side=top]:slide-in-from-bottom-2"
