import type { ReactNode } from "react"
import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { useServerStatus } from "@/core/state/server-status"
import { MediaCardGrid } from "@/entry/cards/media-card-grid"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { MediaEntryDetailsSkeleton } from "@/ui/layout/media-entry-details-skeleton"
import { getRelationLabel, getWorksBeside } from "./relations-recommendations"

export interface RelationsRecommendationsSectionProps {
    entry?: AnimeEntry | null
    details?: AnilistAnimeDetails | null
    loading?: boolean
    maxCol?: number
}

/** The works that belong to an anime, and those that its fans recommend. */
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
                <section className="space-y-stack">
                    <h2 className="font-semibold text-2xl">Relations</h2>
                    <MediaCardGrid maxCol={maxCol}>
                        {manga && (
                            <MediaEntryCard media={manga} type="manga" overlay={<CornerLabel>Manga</CornerLabel>} />
                        )}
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
                    </MediaCardGrid>
                </section>
            )}
            {recommendations.length > 0 && (
                <section className="space-y-stack">
                    <h2 className="font-semibold text-2xl">Recommendations</h2>
                    <MediaCardGrid maxCol={maxCol}>
                        {recommendations.map((media) => (
                            <MediaEntryCard key={media.id} media={media} type="anime" showLibraryBadge showTrailer />
                        ))}
                    </MediaCardGrid>
                </section>
            )}
        </div>
    )
}

function CornerLabel({ children }: { children: ReactNode }) {
    return (
        <p className="absolute top-0 right-0 rounded-tr-xl rounded-bl-lg bg-gray-950/90 px-2.5 py-1 font-semibold text-white text-xs">
            {children}
        </p>
    )
}
