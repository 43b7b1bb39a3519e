import { checkedStoredAtom } from "@/core/state/stored-atom"

/** Whose trending media the discover header shows on the home screen. */
export const homeDiscoverHeaderTypeAtom = checkedStoredAtom<"anime" | "manga">(
    "tov-home-discover-header-type",
    "anime",
    (stored) => (stored === "manga" ? "manga" : "anime"),
)
