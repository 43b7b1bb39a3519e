import { getDefaultStore } from "jotai"

/** The page's Jotai store. This is Jotai's default store, so components outside the store's provider also use it. */
export const appStore = getDefaultStore()
