import { useAtom } from "jotai"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { onlinestreamEpisodeViewModeAtom } from "@/core/state/onlinestream-preferences"
import { EpisodeViewToggle } from "@/player/inline/episode-view-toggle"
import { InlineLayoutSkeleton } from "@/player/inline/inline-layout-skeleton"
import { InlineProgressUpdateWatcher } from "@/player/inline/inline-progress-update-watcher"
import { PlayerInlineLayout } from "@/player/inline/player-inline-layout"
import { UpdateProgressButton } from "@/player/inline/update-progress-button"
import { usePlayNextOnMount } from "../../start/use-play-next-on-mount"
import { getProgressNumber } from "./numbered-episode"
import { OnlineStreamActions } from "./online-stream-actions"
import { OnlineStreamEpisodeList } from "./online-stream-episode-list"
import { OnlineStreamPlayerArea } from "./online-stream-player-area"
import { useOnlineStream } from "./use-online-stream"

export interface OnlineStreamPageProps {
    animeEntry: AnimeEntry
    animeEntryLoading: boolean
    hideBackButton: boolean
}

/** Plays an anime from online sources that extensions find. */
export function OnlineStreamPage({ animeEntry, animeEntryLoading, hideBackButton }: OnlineStreamPageProps) {
    if (animeEntryLoading || !animeEntry.media) {
        return (
            <div data-onlinestream-page-loading-container>
                <InlineLayoutSkeleton />
            </div>
        )
    }
    return <LoadedPage key={animeEntry.mediaId} entry={animeEntry} hideBackButton={hideBackButton} />
}

function LoadedPage({ entry, hideBackButton }: { entry: AnimeEntry; hideBackButton: boolean }) {
    const page = useOnlineStream(entry)
    const [view, setView] = useAtom(onlinestreamEpisodeViewModeAtom)
    const { episodeNumber, episodes, stream, playerRef } = page
    const playing = episodes.find(({ number }) => number === episodeNumber)
    usePlayNextOnMount({ mediaId: entry.mediaId, onPlay: page.playFirstEpisode })

    return (
        <>
            <InlineProgressUpdateWatcher
                playerRef={playerRef}
                media={entry.media}
                currentEpisodeNumber={playing ? getProgressNumber(playing) : episodeNumber}
                currentProgress={entry.listData?.progress ?? 0}
                url={stream?.url}
            />
            <PlayerInlineLayout
                mediaId={entry.mediaId ?? undefined}
                title={entry.media?.title?.userPreferred}
                hideBackButton={hideBackButton}
                leftHeaderActions={<OnlineStreamActions entry={entry} page={page} />}
                rightHeaderActions={
                    <>
                        <UpdateProgressButton />
                        <EpisodeViewToggle view={view} onViewChange={setView} />
                    </>
                }
                mediaPlayer={<OnlineStreamPlayerArea entry={entry} page={page} />}
                episodeList={<OnlineStreamEpisodeList entry={entry} page={page} view={view} />}
                episodes={episodes}
                currentEpisodeNumber={episodeNumber}
                requestedEpisode={page.requestedEpisode}
            />
        </>
    )
}
