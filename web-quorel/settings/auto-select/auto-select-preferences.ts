/*
 * Names each preference for display; the key order is also the dropdown's order.
 */
import type { AutoSelectPreference } from "@/core/records/torrent"

export const PREFERENCE_LABELS: Record<AutoSelectPreference, string> = {
    neutral: "Neutral",
    prefer: "Prefer",
    avoid: "Avoid",
    only: "Only",
    never: "Never",
}
