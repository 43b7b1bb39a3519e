/*
 * Wraps two settings components in `place` with dynamic imports, so each module is requested only
 * when `place` runs its loader.
 */
import type { ButtonProps } from "@/ui/feedback/button"
import { place } from "@/ui/layout/place"

export const RecordIssueButton = place<Pick<ButtonProps, "intent">>(() =>
    import("@/diagnostics/recorder/record-issue-button").then((module) => module.RecordIssueButton),
)

export const PlayerEngineSettings = place(() =>
    import("./tabs/playback/engine/player-engine-settings").then((module) => module.PlayerEngineSettings),
)
