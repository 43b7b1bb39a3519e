import { videoCorePreferencesModalOpenAtom } from "@/player/state/player-dialogs"
import { dialogSlot, place } from "@/ui/layout/place"

// Parts of the player whose code loads only when they open, because they're rarely used.

export const MpvCorePreferencesModal = dialogSlot(videoCorePreferencesModalOpenAtom, () =>
    import("./mpv-core-preferences-modal").then((module) => module.MpvCorePreferencesModal),
)
export const MpvCoreStatsForNerds = place(() =>
    import("./stats/mpv-core-stats-for-nerds").then((module) => module.MpvCoreStatsForNerds),
)
