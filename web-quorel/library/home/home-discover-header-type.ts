import { checkedStoredAtom } from "@/core/state/stored-atom"

export const homeDiscoverHeaderTypeAtom = checkedStoredAtom<"anime" | "manga">(
    "tov-home-discover-header-type",
    "anime",
    (stored) => (stored === "manga" ? "manga" : "anime"),
)
