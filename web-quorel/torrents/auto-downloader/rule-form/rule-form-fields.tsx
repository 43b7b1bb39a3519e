import type { ReactNode } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { Separator } from "@/ui/layout/separator"
import { useFilteredAutoDownloaderMedia } from "./media-filter"
import { RuleDestinationField } from "./rule-destination-field"
import { RuleEpisodesBox } from "./rule-episodes-box"
import { RuleFilterFields } from "./rule-filter-fields"
import { RuleMediaField } from "./rule-media-field"
import { RuleTitleBox } from "./rule-title-box"
import { useSuggestedValue } from "./use-suggested-value"

interface RuleFormFieldsProps {
    type: "create" | "edit"
    /** The anime in the user's lists. */
    mediaList: AnimeMedia[]
    /** If true, the form has no field for the anime, because the caller has already selected it. */
    isMediaGiven: boolean
    /** Buttons below the fields. */
    children: ReactNode
}

export function RuleFormFields({ type, mediaList, isMediaGiven, children }: RuleFormFieldsProps) {
    const offered = useFilteredAutoDownloaderMedia(mediaList)
    const mediaId = useWatch({ name: "mediaId" })
    const media = mediaList.find(({ id }) => id === mediaId)
    const hasPicker = !isMediaGiven && (media || type === "create")
    return (
        <>
            {media && (
                <>
                    <Field.Switch name="enabled" label="Enabled" />
                    <Separator />
                </>
            )}
            {hasPicker && <RuleMediaField type={type} mediaList={offered} chosen={media} />}
            {media ? (
                <>
                    <MediaRuleFields isNew={type === "create"} media={media} />
                    {children}
                </>
            ) : (
                <p className="py-6 text-center text-muted">Media is not in your library</p>
            )}
        </>
    )
}

function MediaRuleFields({ isNew, media }: { isNew: boolean; media: AnimeMedia }) {
    useSuggestedValue("comparisonTitle", isNew ? (media.title?.romaji ?? "") : undefined, media.id)
    return (
        <>
            {media.status === "FINISHED" && <p className="text-orange-300 text-sm">No longer airing</p>}
            <RuleDestinationField media={media} isNew={isNew} />
            <RuleTitleBox media={media} />
            <RuleEpisodesBox media={media} />
            <RuleFilterFields />
        </>
    )
}
