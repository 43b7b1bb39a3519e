import { toast } from "@/core/browser/toast"
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import { EpisodeGridItem } from "@/entry/episodes/episode-grid-item"
import { EpisodeInfoModal } from "@/entry/episodes/episode-info-modal"
import { getEpisodeKey } from "@/entry/episodes/episode-key"
import { EpisodeNumberGrid } from "@/entry/episodes/episode-number-grid"
import { isEpisodeWatched } from "@/entry/episodes/watched-episode"
import { ContentSwap } from "@/ui/layout/content-swap"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { useMediastreamFilePath } from "../start/device-playback-settings"

const ENTRANCE = { opacity: 0, y: 20 }
const EXIT = { opacity: 0, y: -20 }

interface MediastreamEpisodeListProps {
    entry: AnimeEntry
    view: "list" | "grid"
}

export function MediastreamEpisodeList({
    entry: { mediaId, media, listData, episodes },
    view,
}: MediastreamEpisodeListProps) {
    const { filePath, setFilePath } = useMediastreamFilePath(mediaId)
    const progress = listData?.progress ?? 0
    const choose = (episode: AnimeEntryEpisode | undefined) => {
        const path = episode?.localFile?.path
        if (path) setFilePath(path)
        else toast.error("File path not found for this episode")
    }
    if (!media || !episodes) return null
    return (
        <ContentSwap current={view}>
            {(shown) =>
                shown === "grid" ? (
                    <EpisodeNumberGrid
                        mediaId={media.id}
                        episodes={episodes.map((episode) => ({
                            id: episode.localFile?.path,
                            number: episode.episodeNumber ?? 0,
                            title: episode.episodeTitle,
                            isFiller: episode.episodeMetadata?.isFiller,
                            progressNumber: episode.progressNumber,
                        }))}
                        currentEpisodeNumber={
                            episodes.find(({ localFile }) => localFile?.path === filePath)?.episodeNumber
                        }
                        currentId={filePath}
                        progress={progress}
                        getEpisodeId={({ number }) => `episode-${number}`}
                        onEpisodeSelect={(_number, _buttonId, path) =>
                            choose(episodes.find(({ localFile }) => localFile?.path === path))
                        }
                    />
                ) : (
                    <PageWrapper initial={ENTRANCE} exit={EXIT} transition={{ duration: 0.3 }} className="space-y-3">
                        {episodes.map((episode) => (
                            <EpisodeGridItem
                                key={getEpisodeKey(episode)}
                                id={`episode-${episode.episodeNumber}`}
                                media={media}
                                {...describeEpisode(episode, media.format === "MOVIE")}
                                image={episode.episodeMetadata?.image}
                                isFiller={episode.episodeMetadata?.isFiller}
                                isSelected={episode.localFile?.path === filePath}
                                isWatched={isEpisodeWatched(episode.progressNumber, progress)}
                                watchedProgress={progress}
                                onClick={() => choose(episode)}
                                action={<EpisodeInfo episode={episode} isMovie={media.format === "MOVIE"} />}
                            />
                        ))}
                        {episodes.length > 0 && <p className="py-2 text-center text-muted text-sm">End</p>}
                    </PageWrapper>
                )
            }
        </ContentSwap>
    )
}

function describeEpisode({ episodeNumber, episodeTitle, episodeMetadata }: AnimeEntryEpisode, isMovie: boolean) {
    return {
        title: isMovie ? "Complete movie" : `Episode ${episodeNumber}`,
        episodeTitle,
        episodeNumber,
        description: episodeMetadata?.summary || episodeMetadata?.overview,
    }
}

function EpisodeInfo({ episode, isMovie }: { episode: AnimeEntryEpisode; isMovie: boolean }) {
    const { title, episodeTitle, description } = describeEpisode(episode, isMovie)
    return (
        <EpisodeInfoModal
            title={title}
            image={episode.episodeMetadata?.image}
            episodeTitle={episodeTitle}
            summary={description}
            filename={episode.localFile?.parsedInfo?.original}
        />
    )
}
