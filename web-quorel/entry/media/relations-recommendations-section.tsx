/*
 * Shows an anime's related titles and recommendations as two card grids. getRelatedMedia sorts the
 * AniList details into source manga, related anime and recommendations, and this component decides
 * which of them appear. The manga card also depends on the library settings, and each grid is left
 * out with its title if it has no cards.
 */
import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { useServerStatus } from "@/core/state/server-status"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { MediaEntryDetailsSkeleton } from "@/ui/layout/media-entry-details-skeleton"
import { MediaCardSection, RelatedMediaCard } from "./media-card-section"
import { getRelatedMedia, getRelationLabel } from "./relations-recommendations"

export interface RelationsRecommendationsSectionProps {
    entry?: AnimeEntry | null
    details?: AnilistAnimeDetails | null
    loading?: boolean
    maxCol?: number
}

export function RelationsRecommendationsSection({
    entry,
    details,
    loading = false,
    maxCol,
}: RelationsRecommendationsSectionProps) {
    // Settings that haven't loaded count as manga being disabled.
    const isMangaEnabled = useServerStatus()?.settings?.library?.enableManga === true
    // Details that are already there stay visible during a reload, provided there is an entry.
    // After loading, a missing entry or missing details hide everything; the entry is needed only
    // for this check.
    if (loading && !details) return <MediaEntryDetailsSkeleton showCharacters={false} />
    if (!entry || !details) return null

    const { mangaSource, animeRelations, recommendations } = getRelatedMedia(details)
    // Dropped here, so that a manga alone can't open the Relations grid while manga is disabled.
    const manga = isMangaEnabled ? mangaSource : undefined
    return (
        <div className="fade-in animate-in space-y-section duration-200">
            {(manga || animeRelations.length > 0) && (
                <MediaCardSection title="Relations" maxCol={maxCol}>
                    {manga && <RelatedMediaCard media={manga} type="manga" label="Manga" />}
                    {animeRelations.map((relation) => (
                        <RelatedMediaCard
                            key={relation.node?.id}
                            media={relation.node}
                            type="anime"
                            label={getRelationLabel(relation)}
                        />
                    ))}
                </MediaCardSection>
            )}
            {recommendations.length > 0 && (
                <MediaCardSection title="Recommendations" maxCol={maxCol}>
                    {recommendations.map((media) => (
                        <MediaEntryCard key={media.id} media={media} type="anime" showLibraryBadge showTrailer />
                    ))}
                </MediaCardSection>
            )}
        </div>
    )
}
