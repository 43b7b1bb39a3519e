import { place } from "@/ui/layout/place"

// Parts of the player that most playbacks never show.

export const MpvCorePreferencesModal = place(() =>
    import("./mpv-core-preferences-modal").then((module) => module.MpvCorePreferencesModal),
)
export const MpvCoreStatsForNerds = place(() =>
    import("./stats/mpv-core-stats-for-nerds").then((module) => module.MpvCoreStatsForNerds),
)
