import { useGetAnilistStudioDetails } from "@/core/api/anilist"
import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { isCustomSourceMediaId } from "@/entry/media/custom-source-media"
import { Badge } from "@/ui/feedback/badge"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { Drawer } from "@/ui/overlays/drawer"

interface AnimeEntryStudioProps extends Pick<AnilistAnimeDetails, "studios"> {
    mediaId: number | null | undefined
}

/** The studio that made the anime. A click lists the studio's anime, unless the anime is from a custom source. */
export function AnimeEntryStudio({ studios, mediaId }: AnimeEntryStudioProps) {
    const { id, name } = studios?.nodes?.[0] ?? {}
    if (!name) return null
    // AniList provides the list, and doesn't know the studio IDs of custom sources.
    if (isCustomSourceMediaId(mediaId)) {
        return (
            <Badge data-anime-entry-studio-badge size="lg" className="max-w-full border-transparent bg-white/8">
                <span className="truncate">{name}</span>
            </Badge>
        )
    }
    if (!id) return null
    return (
        <Drawer
            data-anime-entry-studio-details-modal
            size="xl"
            title={name}
            trigger={
                <button type="button" className="max-w-full rounded-full focus-ring">
                    <Badge
                        data-anime-entry-studio-badge
                        size="lg"
                        className="max-w-full cursor-pointer border-transparent bg-white/8 transition-[color,translate] hover:text-white motion-safe:hover:-translate-y-px"
                    >
                        <span className="truncate">{name}</span>
                    </Badge>
                </button>
            }
        >
            <div data-anime-entry-studio-details-modal-top-padding className="h-4" />
            <StudioWorks studioId={id} />
        </Drawer>
    )
}

function StudioWorks({ studioId }: { studioId: number }) {
    const { data, isLoading } = useGetAnilistStudioDetails(studioId)
    if (isLoading) return <LoadingSpinner />
    return (
        <div data-anime-entry-studio-details-modal-content className="grid grid-cols-2 gap-4 md:grid-cols-4">
            {data?.Studio?.media?.nodes?.map((media) => (
                <div
                    key={media.id}
                    data-anime-entry-studio-details-modal-content-media-entry-card
                    className="col-span-1"
                >
                    <MediaEntryCard media={media} type="anime" showLibraryBadge />
                </div>
            ))}
        </div>
    )
}
