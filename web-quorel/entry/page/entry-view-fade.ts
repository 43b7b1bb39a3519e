const HIDDEN = { opacity: 0 }

/** How every view of an anime's page comes and goes. */
export const ENTRY_VIEW_FADE = { initial: HIDDEN, exit: HIDDEN, transition: { duration: 0.18 } }
