import { z } from "zod"
import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { withSchemaDefaults } from "@/ui/form/form-schema"

const withoutRepeats = <Value>(values: Value[]) => [...new Set(values.filter(Boolean))]

const texts = z.array(z.string()).transform(withoutRepeats).default([])

/** Values that the forms for a single rule and for several rules share. */
export const ruleFiltersSchema = z.object({
    enabled: z.boolean().default(true),
    titleComparisonType: z.string().default("likely"),
    releaseGroups: texts,
    resolutions: texts,
    additionalTerms: texts,
    excludeTerms: texts,
    providers: texts,
    minSeeders: z.number().min(0).transform(Math.round).default(0),
    minSize: z.string().default(""),
    maxSize: z.string().default(""),
    /** An array with the selected profile's ID as a string, or an empty array. */
    profileId: z.array(z.string()).default([]),
})

/**
 * Error message for an empty title. "Exact match" accepts torrents whose names contain the title, so an empty title
 * would match all torrents.
 */
export const NO_COMPARISON_TITLE = "Enter a title to compare torrents with"

export const NO_DESTINATION = "Choose a folder"

export const autoDownloaderRuleFormSchema = ruleFiltersSchema.extend({
    mediaId: z.number().min(1),
    comparisonTitle: z.string().min(1, NO_COMPARISON_TITLE),
    destination: z.string().min(1, NO_DESTINATION),
    episodeType: z.string().default("recent"),
    episodeNumbers: z
        .array(z.number("Enter a number"))
        .transform((numbers) => withoutRepeats(numbers.map(Math.round)))
        .default([]),
    customEpisodeNumberAbsoluteOffset: z.number("Enter a number").transform(Math.round),
})

export type RuleValues = z.output<typeof autoDownloaderRuleFormSchema>

export function toRule<Values extends { profileId: string[] }>({ profileId: [profileId], ...values }: Values) {
    return { ...values, profileId: profileId ? Number(profileId) : undefined }
}

/** Converts a rule to form values. Missing values get their defaults. */
export function toFormValues({ profileId, ...rule }: AutoDownloaderRule) {
    const values = {
        ...withSchemaDefaults(autoDownloaderRuleFormSchema),
        comparisonTitle: "",
        destination: "",
        customEpisodeNumberAbsoluteOffset: 0,
        ...Object.fromEntries(Object.entries(rule).filter(([, value]) => value != null)),
    }
    return {
        ...(values as z.input<typeof autoDownloaderRuleFormSchema>),
        profileId: profileId ? [String(profileId)] : [],
    }
}
