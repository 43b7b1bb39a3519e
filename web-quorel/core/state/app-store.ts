import { getDefaultStore } from "jotai"

/** The page's one atom store. As jotai's default it also serves components that are drawn outside the providers. */
export const appStore = getDefaultStore()
