import { memo } from "react"
import { AnilistEntryList, type AnilistEntryListProps } from "./anilist-entry-list"
import type { AnilistListGroup } from "./anilist-list-groups"

interface AnilistListSectionProps extends AnilistEntryListProps {
    list: AnilistListGroup
    heading: string
    /** Whether to show the number of entries. */
    isCounted?: boolean
}

/** One of the user's AniList lists with a heading. Renders nothing if the list is empty. */
export const AnilistListSection = memo(function AnilistListSection({
    heading,
    isCounted = false,
    ...entryList
}: AnilistListSectionProps) {
    const { entries } = entryList.list
    if (entries.length === 0) return null
    return (
        <section className="space-y-stack">
            <h2 className="wrap-anywhere flex min-h-8 items-center gap-3 font-semibold text-2xl">
                {heading}
                {isCounted && <span className="font-medium text-muted tabular-nums">{entries.length}</span>}
            </h2>
            <AnilistEntryList {...entryList} />
        </section>
    )
})
