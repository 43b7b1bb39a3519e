import { useGetMangaEntry, useGetMangaEntryDetails } from "@/core/api/manga"
import { AnimeEntryRankings } from "@/entry/media/anime-entry-rankings"
import { MediaGenresList } from "@/entry/media/media-genres-list"
import { MangaRecommendations } from "@/entry/places"
import { MediaPreviewLinks } from "./media-preview-links"
import { MediaPreviewModalContent } from "./media-preview-modal-content"

export function MangaPreview({ mediaId }: { mediaId: number }) {
    const { data: entry, isLoading } = useGetMangaEntry(mediaId)
    const { data: details, isLoading: areDetailsLoading } = useGetMangaEntryDetails(mediaId)
    return (
        <MediaPreviewModalContent
            type="manga"
            entry={entry}
            entryLoading={isLoading}
            detailsLoading={areDetailsLoading}
            progressTotal={entry?.media?.chapters}
            facts={
                <>
                    <MediaGenresList genres={details?.genres} type="manga" />
                    <div className="flex w-full justify-center empty:hidden max-md:hidden lg:justify-start">
                        <AnimeEntryRankings type="manga" rankings={details?.rankings} />
                    </div>
                </>
            }
            links={entry?.media && <MediaPreviewLinks media={entry.media} type="manga" />}
        >
            {entry && <MangaRecommendations entry={entry} details={details} maxCol={5} />}
        </MediaPreviewModalContent>
    )
}
