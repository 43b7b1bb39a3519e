import { place } from "@/ui/layout/place"

/** Opens the issue recorder. */
export const RecordIssueButton = place()
