import type { ReactNode } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { useAnilistListData } from "@/core/state/anilist-anime-collection"
import { EpisodeGridItem } from "@/entry/episodes/episode-grid-item"
import { getEpisodeGridItemValues } from "@/entry/episodes/episode-grid-item-values"
import { HoverCard } from "@/ui/overlays/hover-card"

/** Shows an episode's details while the pointer is over the button that plays it. */
export function PlaylistEpisodeHoverCard({ episode, children }: { episode: AnimeEntryEpisode; children: ReactNode }) {
    const { baseAnime: media, episodeMetadata, localFile } = episode
    const progress = useAnilistListData(media?.id)?.progress
    if (!media) return children
    const { title, ...values } = getEpisodeGridItemValues(episode)
    return (
        <HoverCard
            data-playlist-episode-hover-card
            trigger={<div className="empty:hidden">{children}</div>}
            side="top"
            sideOffset={38}
            closeDelay={200}
            className="w-100"
        >
            <EpisodeGridItem
                {...values}
                media={media}
                title={title || media.title?.userPreferred}
                fileName={localFile?.parsedInfo?.original}
                watchedProgress={progress ?? 0}
                isFiller={episodeMetadata?.isFiller}
                length={episodeMetadata?.length}
                className="pr-0"
            />
        </HoverCard>
    )
}
