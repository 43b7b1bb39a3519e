import { z } from "zod"
import { pathUtils } from "@/core/browser/file-paths"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { sanitizeRuleTitle } from "@/torrents/folder-name"
import { NO_COMPARISON_TITLE, NO_DESTINATION, ruleFiltersSchema, toRule } from "../rule-form/rule-schema"

/** An entry of the batch form. `mediaId` is 0 if no anime is selected. */
const batchRuleEntrySchema = z
    .object({ mediaId: z.number(), destination: z.string(), comparisonTitle: z.string() })
    .refine(({ mediaId, comparisonTitle }) => !mediaId || comparisonTitle, {
        path: ["comparisonTitle"],
        message: NO_COMPARISON_TITLE,
    })

type Entry = z.output<typeof batchRuleEntrySchema>

/** True if the entry has an anime and a folder. Otherwise, no rule is created for it. */
export const isFilledIn = ({ mediaId, destination }: Entry) => mediaId > 0 && destination !== ""

function requireOneFilledIn(entries: Entry[], { addIssue }: z.RefinementCtx): void {
    if (entries.some(isFilledIn)) return
    entries.forEach(({ mediaId, destination }, index) => {
        const refuse = (member: keyof Entry, message: string) =>
            addIssue({ code: "custom", path: [index, member], message })
        if (!mediaId) refuse("mediaId", "Choose an anime")
        if (!destination) refuse("destination", NO_DESTINATION)
    })
}

/** The batch form's values. The created rules differ only in their anime, folder and title. */
export const batchRuleSchema = ruleFiltersSchema.extend({
    entries: z.array(batchRuleEntrySchema).min(1, "Add at least one anime").superRefine(requireOneFilledIn).default([]),
})

export type BatchRuleValues = z.input<typeof batchRuleSchema>
export type BatchRuleEntry = BatchRuleValues["entries"] extends (infer Entry)[] | undefined ? Entry : never

export function getRuleFolderName({ title }: AnimeMedia): string {
    return sanitizeRuleTitle(title?.userPreferred ?? "")
}

export function createBatchRuleEntry(media: AnimeMedia | undefined, libraryPath: string): BatchRuleEntry {
    if (!media?.id) return { mediaId: 0, destination: libraryPath, comparisonTitle: "" }
    const title = getRuleFolderName(media)
    return { mediaId: media.id, destination: pathUtils.join(libraryPath, title), comparisonTitle: title }
}

export function toBatchRule(entry: Entry, shared: z.output<typeof ruleFiltersSchema>): AutoDownloaderRule {
    return { ...toRule(shared), ...entry, dbId: 0, episodeType: "recent" }
}

/** Returns the anime that don't have a rule yet. Removes duplicates. */
export function findMediaWithoutRule(mediaList: AnimeMedia[], rules: AutoDownloaderRule[]): AnimeMedia[] {
    const known = new Set(rules.map(({ mediaId }) => mediaId))
    return mediaList.filter(({ id }) => !known.has(id) && known.add(id))
}
