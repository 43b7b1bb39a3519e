import { getDefaultStore } from "jotai"

/** The page's Jotai store. It's Jotai's default store, so it also works in components outside the providers. */
export const appStore = getDefaultStore()
