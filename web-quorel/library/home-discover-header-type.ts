import { storedAtom } from "@/core/state/stored-atom"

/** Whose trending media the discover header shows on the home screen. */
export const homeDiscoverHeaderTypeAtom = storedAtom<"anime" | "manga">("tov-home-discover-header-type", "anime")
