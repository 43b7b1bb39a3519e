import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import type { AnimeMedia } from "@/core/records/anime-media"
import { AnimeEntryRankings } from "@/entry/media/anime-entry-rankings"
import { AnimeEntryStudio } from "@/entry/media/anime-entry-studio"
import { MediaGenresList } from "@/entry/media/media-genres-list"
import { AudienceScore } from "@/entry/media/media-score"
import { Skeleton } from "@/ui/feedback/skeleton"

interface AnimeEntryFactsProps {
    media: AnimeMedia
    details?: AnilistAnimeDetails | null
    /** True while only `media` is known, because the details are still loading. */
    isLoading: boolean
}

/** Shows an anime's score, studio, genres and rankings. */
export function AnimeEntryFacts({ media, details, isLoading }: AnimeEntryFactsProps) {
    return (
        <div
            data-anime-meta-section-details
            className="flex flex-wrap items-center justify-center gap-x-2 gap-y-2 lg:justify-start"
        >
            <AudienceScore meanScore={media.meanScore} badgeClass="bg-transparent px-1 lg:pl-0" />
            {isLoading ? (
                <>
                    <Skeleton className="h-7 w-28 rounded-full" />
                    <Skeleton className="h-7 w-52 rounded-full" />
                </>
            ) : (
                <>
                    <AnimeEntryStudio studios={details?.studios} mediaId={media.id} />
                    <MediaGenresList genres={details?.genres} />
                </>
            )}
            <div
                data-anime-meta-section-rankings-container
                className="flex w-full justify-center empty:hidden max-md:hidden lg:-ml-2.5 lg:justify-start"
            >
                <AnimeEntryRankings type="anime" rankings={details?.rankings} />
            </div>
        </div>
    )
}
