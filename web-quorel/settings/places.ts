import { place } from "@/ui/layout/place"

/** Opens the issue recorder. */
export const RecordIssueButton = place()

/** The choice of the built-in player's engine. Empty: the native one doesn't play anything yet. */
export const PlayerEngineSettings = place()
