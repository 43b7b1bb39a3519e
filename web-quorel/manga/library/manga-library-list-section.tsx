import { memo } from "react"
import { getMangaListStatusLabel } from "@/entry/media/list-status-labels"
import { CurrentMangaSection } from "./current-manga-section"
import { MangaLibraryEntries, type MangaLibraryEntriesType } from "./manga-library-entries"
import { MangaListHeader } from "./manga-list-header"
import type { MangaStatusList } from "./use-manga-library-collection"

export interface MangaLibraryListSectionProps {
    list: MangaStatusList
    type: MangaLibraryEntriesType
    withTitle: boolean
    isMangaPage: boolean
}

export const MangaLibraryListSection = memo(function MangaLibraryListSection({
    list,
    type,
    ...options
}: MangaLibraryListSectionProps) {
    if (list.type === "CURRENT") return <CurrentMangaSection entries={list.entries} type={type} {...options} />
    return (
        <section className="space-y-stack">
            <MangaListHeader title={getMangaListStatusLabel(list.type)} />
            <MangaLibraryEntries entries={list.entries} type={type} />
        </section>
    )
})
