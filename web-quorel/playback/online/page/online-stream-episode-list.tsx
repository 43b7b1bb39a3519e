import { memo } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import { EpisodeGridItem } from "@/entry/episodes/episode-grid-item"
import { EpisodeInfoModal } from "@/entry/episodes/episode-info-modal"
import { EpisodeNumberGrid } from "@/entry/episodes/episode-number-grid"
import { isEpisodeWatched } from "@/entry/episodes/watched-episode"
import { PluginEpisodeGridItemMenuItems } from "@/extensions/places"
import { ContentSwap } from "@/ui/layout/content-swap"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { getProgressNumber, type NumberedOnlineEpisode } from "./numbered-episode"
import type { OnlineStream } from "./use-online-stream"

const HIDDEN = { opacity: 0 }
const FADE = { initial: HIDDEN, exit: HIDDEN, transition: { duration: 0.2 } }

interface OnlineStreamEpisodeListProps {
    entry: AnimeEntry
    page: OnlineStream
    view: "list" | "grid"
}

export function OnlineStreamEpisodeList({ entry, page, view }: OnlineStreamEpisodeListProps) {
    const { episodes, episodeNumber, chooseEpisode } = page
    const progress = entry.listData?.progress ?? 0
    const isSourceLoading = page.servers === "awaited"
    const { media } = entry

    return (
        <ContentSwap current={view}>
            {(shown) =>
                shown === "grid" ? (
                    <EpisodeNumberGrid
                        mediaId={entry.mediaId}
                        episodes={episodes.map((episode) => ({
                            id: String(episode.number),
                            number: episode.number,
                            title: episode.title,
                            isFiller: episode.isFiller,
                            progressNumber: getProgressNumber(episode),
                        }))}
                        currentEpisodeNumber={episodeNumber}
                        progress={progress}
                        disabled={isSourceLoading}
                        getEpisodeId={({ number }) => `episode-${number}`}
                        onEpisodeSelect={chooseEpisode}
                    />
                ) : (
                    <PageWrapper {...FADE} className="space-y-3">
                        {media &&
                            episodes.map((episode) => (
                                <OnlineEpisodeItem
                                    key={episode.number}
                                    episode={episode}
                                    media={media}
                                    progress={progress}
                                    isSelected={episode.number === episodeNumber}
                                    disabled={isSourceLoading}
                                    onChoose={chooseEpisode}
                                />
                            ))}
                        {episodes.length > 0 && <p className="py-2 text-center text-muted text-sm">End</p>}
                    </PageWrapper>
                )
            }
        </ContentSwap>
    )
}

interface OnlineEpisodeItemProps {
    episode: NumberedOnlineEpisode
    media: AnimeMedia
    progress: number
    isSelected: boolean
    disabled: boolean
    onChoose: (number: number) => void
}

const OnlineEpisodeItem = memo(function OnlineEpisodeItem({
    episode,
    media,
    progress,
    isSelected,
    disabled,
    onChoose,
}: OnlineEpisodeItemProps) {
    const { number, description, image, isFiller } = episode
    const title = media.format === "MOVIE" ? "Complete movie" : `Episode ${number}`
    return (
        <EpisodeGridItem
            id={`episode-${number}`}
            media={media}
            title={title}
            episodeTitle={episode.title}
            description={description}
            image={image}
            episodeNumber={number}
            watchedProgress={progress}
            isSelected={isSelected}
            isWatched={isEpisodeWatched(getProgressNumber(episode), progress)}
            isFiller={isFiller}
            disabled={disabled}
            onClick={() => onChoose(number)}
            action={
                <>
                    <EpisodeInfoModal title={title} image={image} episodeTitle={episode.title} summary={description} />
                    <PluginEpisodeGridItemMenuItems isDropdownMenu type="onlinestream" episode={episode} />
                </>
            }
        />
    )
})
