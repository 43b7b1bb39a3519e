import { z } from "zod"
import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { withSchemaDefaults } from "@/ui/form/form-schema"

const withoutRepeats = <Value>(values: Value[]) => [...new Set(values.filter(Boolean))]

const texts = z.array(z.string()).transform(withoutRepeats).default([])

/** What the form of one rule and that of several have in common. */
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
    /** At most one, as text. */
    profileId: z.array(z.string()).default([]),
})

/** An empty one is part of every torrent's name. */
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

/** The values of a form as a rule holds them. */
export function toRule<Values extends { profileId: string[] }>({ profileId: [profileId], ...values }: Values) {
    return { ...values, profileId: profileId ? Number(profileId) : undefined }
}

/** What the form of a rule shows. What the rule lacks has its default. */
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
