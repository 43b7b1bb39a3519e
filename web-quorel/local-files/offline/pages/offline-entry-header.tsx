import type { AnimeEntry } from "@/core/records/anime-entry"
import type { MangaEntry } from "@/core/records/manga"
import { MediaPageHeader } from "@/entry/header/media-page-header"
import { MediaPageHeaderDetailsContainer } from "@/entry/header/media-page-header-details-container"
import { MediaPageHeaderEntryDetails } from "@/entry/header/media-page-header-entry-details"
import { AudienceScore } from "@/entry/media/media-score"

export type OfflineEntryHeaderProps = { type: "anime"; entry: AnimeEntry } | { type: "manga"; entry: MangaEntry }

export function OfflineEntryHeader({ type, entry }: OfflineEntryHeaderProps) {
    const { media, listData } = entry
    if (!media) return null
    const progressTotal = type === "anime" ? entry.media?.episodes : entry.media?.chapters
    return (
        <MediaPageHeader backgroundImage={media.bannerImage} coverImage={media.coverImage?.extraLarge}>
            <MediaPageHeaderDetailsContainer>
                <MediaPageHeaderEntryDetails
                    media={media}
                    type={type}
                    progressTotal={progressTotal}
                    listData={listData}
                >
                    <div className="flex justify-center lg:justify-start">
                        <AudienceScore meanScore={media.meanScore} badgeClass="bg-transparent px-1 lg:pl-0" />
                    </div>
                </MediaPageHeaderEntryDetails>
            </MediaPageHeaderDetailsContainer>
        </MediaPageHeader>
    )
}
