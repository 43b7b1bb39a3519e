/**
 * Classes that animate panels when they open and close. They depend on the `data-state` that Radix sets, and have no
 * effect with reduced motion.
 */
export const ENTER = "motion-safe:data-[state=open]:animate-in"
export const FADE_AWAY = "motion-safe:data-[state=closed]:animate-out fade-out-0"

/** Opening animation of a panel: it grows while it moves a little away from its trigger. */
export const GROW_FROM_TRIGGER =
    "zoom-in-95 data-[side=bottom]:slide-in-from-top-2 data-[side=left]:slide-in-from-right-2 data-[side=right]:slide-in-from-left-2 data-[side=top]:slide-in-from-bottom-2"
