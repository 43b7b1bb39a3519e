import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { useServerStatus } from "@/core/state/server-status"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { MediaEntryDetailsSkeleton } from "@/ui/layout/media-entry-details-skeleton"
import { getRelationLabel, getWorksBeside } from "./relations-recommendations"
import { CornerLabel, WorksSection } from "./works-section"

export interface RelationsRecommendationsSectionProps {
    entry?: AnimeEntry | null
    details?: AnilistAnimeDetails | null
    loading?: boolean
    maxCol?: number
}

/** Media related to an anime, and recommendations. */
export function RelationsRecommendationsSection({
    entry,
    details,
    loading = false,
    maxCol,
}: RelationsRecommendationsSectionProps) {
    const isMangaEnabled = useServerStatus()?.settings?.library?.enableManga === true
    if (loading && !details) return <MediaEntryDetailsSkeleton showCharacters={false} />
    if (!entry || !details) return null

    const { mangaSource, animeRelations, recommendations } = getWorksBeside(details)
    const manga = isMangaEnabled ? mangaSource : undefined
    return (
        <div className="fade-in animate-in space-y-section duration-200">
            {(manga || animeRelations.length > 0) && (
                <WorksSection title="Relations" maxCol={maxCol}>
                    {manga && <MediaEntryCard media={manga} type="manga" overlay={<CornerLabel>Manga</CornerLabel>} />}
                    {animeRelations.map((relation) => (
                        <MediaEntryCard
                            key={relation.node?.id}
                            media={relation.node}
                            type="anime"
                            showLibraryBadge
                            showTrailer
                            overlay={<CornerLabel>{getRelationLabel(relation)}</CornerLabel>}
                        />
                    ))}
                </WorksSection>
            )}
            {recommendations.length > 0 && (
                <WorksSection title="Recommendations" maxCol={maxCol}>
                    {recommendations.map((media) => (
                        <MediaEntryCard key={media.id} media={media} type="anime" showLibraryBadge showTrailer />
                    ))}
                </WorksSection>
            )}
        </div>
    )
}
