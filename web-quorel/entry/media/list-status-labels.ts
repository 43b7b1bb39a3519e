/*
 * Turns list statuses into display text: "CURRENT" depends on the medium, "COMPLETED" becomes
 * "Completed", and a missing status gives an empty string.
 */
import type { ListStatus } from "@/core/records/list-entry"
import { capitalizeWord } from "@/entry/media/media-labels"

export function getAnimeListStatusLabel(status: ListStatus | null | undefined): string {
    return status === "CURRENT" ? "Currently watching" : capitalizeWord(status)
}

export function getMangaListStatusLabel(status: ListStatus | null | undefined): string {
    return status === "CURRENT" ? "Currently reading" : capitalizeWord(status)
}
