import type { MangaEntry, MangaEntryDetails } from "@/core/records/manga"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { MediaCardSection, RelatedMediaCard } from "@/entry/media/media-card-section"
import { getRelationLabel, listRecommended } from "@/entry/media/relations-recommendations"
import { MediaEntryDetailsSkeleton } from "@/ui/layout/media-entry-details-skeleton"
import { listAdaptations } from "./manga-adaptations"

const MAX_RECOMMENDATIONS = 6

export interface MangaRecommendationsProps {
    entry?: MangaEntry | null
    details?: MangaEntryDetails | null
    loading?: boolean
    maxCol?: number
}

/** Anime related to a manga, and recommended manga. */
export function MangaRecommendations({ entry, details, loading = false, maxCol }: MangaRecommendationsProps) {
    if (loading && !details) return <MediaEntryDetailsSkeleton showCharacters={false} />
    if (!entry || !details) return null

    const adaptations = listAdaptations(details)
    const recommended = listRecommended(details).slice(0, MAX_RECOMMENDATIONS)
    return (
        <div data-manga-recommendations-container className="fade-in animate-in space-y-section duration-200">
            {adaptations.length > 0 && (
                <MediaCardSection title="Relations" maxCol={maxCol}>
                    {adaptations.map((edge) => (
                        <RelatedMediaCard
                            key={edge.node?.id}
                            media={edge.node}
                            type="anime"
                            label={getRelationLabel(edge)}
                        />
                    ))}
                </MediaCardSection>
            )}
            {recommended.length > 0 && (
                <MediaCardSection title="Recommendations" maxCol={maxCol}>
                    {recommended.map((media) => (
                        <MediaEntryCard key={media.id} media={media} type="manga" />
                    ))}
                </MediaCardSection>
            )}
        </div>
    )
}
