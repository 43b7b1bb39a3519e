import type { MangaEntry, MangaEntryDetails } from "@/core/records/manga"
import { MediaPageHeader } from "@/entry/header/media-page-header"
import { MediaPageHeaderDetailsContainer } from "@/entry/header/media-page-header-details-container"
import { MediaPageHeaderEntryDetails } from "@/entry/header/media-page-header-entry-details"
import { AnimeEntryRankings } from "@/entry/media/anime-entry-rankings"
import { MediaGenresList } from "@/entry/media/media-genres-list"
import { AudienceScore } from "@/entry/media/media-score"
import { OfflineDataToggleButton } from "@/entry/media/offline-data-toggle-button"
import { EntryLinks } from "@/entry/meta/entry-links"
import { PluginMangaPageButtons, PluginWebviewSlot } from "@/extensions/places"
import { Skeleton } from "@/ui/feedback/skeleton"
import { MangaEntryDropdownMenu } from "./manga-entry-dropdown-menu"

export interface MangaEntryMetaSectionProps {
    entry: MangaEntry
    details?: MangaEntryDetails | null
    detailsLoading: boolean
}

/** The top of a manga's page, with its details and actions. */
export function MangaEntryMetaSection({ entry, details, detailsLoading }: MangaEntryMetaSectionProps) {
    const { media, listData } = entry
    if (!media) return null

    return (
        <div data-manga-meta-section>
            <MediaPageHeader backgroundImage={media.bannerImage} coverImage={media.coverImage?.extraLarge}>
                <MediaPageHeaderDetailsContainer>
                    <MediaPageHeaderEntryDetails
                        media={media}
                        type="manga"
                        progressTotal={media.chapters}
                        listData={listData}
                        after={<EntryLinks media={media} type="manga" />}
                    >
                        <MangaEntryFacts
                            meanScore={media.meanScore}
                            details={details}
                            isLoading={detailsLoading && !details}
                        />
                    </MediaPageHeaderEntryDetails>
                </MediaPageHeaderDetailsContainer>
            </MediaPageHeader>

            <div className="relative z-5 space-y-5 px-gutter pt-7">
                <PluginWebviewSlot slot="after-media-entry-details" />
                <div
                    data-manga-meta-section-buttons-row
                    className="flex flex-wrap items-center justify-center gap-2 lg:justify-start"
                >
                    <MangaEntryDropdownMenu media={media} />
                    <OfflineDataToggleButton mediaId={entry.mediaId ?? 0} type="manga" size="md" />
                    <PluginMangaPageButtons media={media} />
                </div>
            </div>
        </div>
    )
}

interface MangaEntryFactsProps {
    meanScore?: number | null
    details?: MangaEntryDetails | null
    isLoading: boolean
}

function MangaEntryFacts({ meanScore, details, isLoading }: MangaEntryFactsProps) {
    return (
        <div className="flex flex-wrap items-center justify-center gap-2 lg:justify-start">
            <AudienceScore meanScore={meanScore} badgeClass="bg-transparent px-1 lg:pl-0" />
            {isLoading ? (
                <Skeleton className="h-7 w-52 rounded-full" />
            ) : (
                <MediaGenresList genres={details?.genres} type="manga" />
            )}
            <div className="flex w-full justify-center empty:hidden max-md:hidden lg:-ml-2.5 lg:justify-start">
                <AnimeEntryRankings type="manga" rankings={details?.rankings} />
            </div>
        </div>
    )
}
