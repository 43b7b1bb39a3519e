const HIDDEN = { opacity: 0 }

export const ENTRY_VIEW_FADE = { initial: HIDDEN, exit: HIDDEN, transition: { duration: 0.18 } }
