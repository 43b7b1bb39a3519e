import { checkedStoredAtom } from "@/core/state/stored-atom"

/** Whether the home screen's discover header shows trending anime or manga. */
export const homeDiscoverHeaderTypeAtom = checkedStoredAtom<"anime" | "manga">(
    "tov-home-discover-header-type",
    "anime",
    (stored) => (stored === "manga" ? "manga" : "anime"),
)
