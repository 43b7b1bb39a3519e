import { useAtom, useAtomValue } from "jotai"
import { useRef, useState } from "react"
import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { useSearchParams } from "@/core/navigation/router"
import { useRedirectHome } from "@/core/navigation/use-redirect-home"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { checkedStoredAtom } from "@/core/state/stored-atom"
import { videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { EntryPageFallback } from "@/entry/page/entry-page-fallback"
import { EpisodeViewToggle } from "@/player/inline/episode-view-toggle"
import { InlineLayoutSkeleton } from "@/player/inline/inline-layout-skeleton"
import { InlineProgressUpdateWatcher } from "@/player/inline/inline-progress-update-watcher"
import { PlayerInlineLayout } from "@/player/inline/player-inline-layout"
import { UpdateProgressButton } from "@/player/inline/update-progress-button"
import { cn } from "@/ui/foundation/class-names"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { useMediastreamFilePath } from "../start/device-playback-settings"
import { MediastreamEpisodeList } from "./mediastream-episode-list"
import { MediastreamPlaybackInfoButton } from "./mediastream-playback-info-button"
import { MediastreamPlayer } from "./mediastream-player"
import { useMediastream } from "./use-mediastream"

const episodeViewModeAtom = checkedStoredAtom<"list" | "grid">("tov-mediastream-episode-view-mode", "list", (stored) =>
    stored === "grid" ? "grid" : "list",
)

/** Plays a library file inside the page, either directly or transcoded by the server. */
export function MediastreamPage() {
    const mediaId = useSearchParams().get("id")
    const request = useGetAnimeEntry(mediaId)
    const entry = request.data
    const { filePath } = useMediastreamFilePath(mediaId)
    const isFullscreen = useAtomValue(videoCoreFullscreenAtom)
    useRedirectHome(!!entry && !filePath)

    return (
        <PageWrapper className={cn("px-gutter pt-4 pb-16", isFullscreen && "z-full-player")}>
            {!entry ? (
                <EntryPageFallback
                    type="anime"
                    mediaId={mediaId}
                    request={request}
                    placeholder={<InlineLayoutSkeleton />}
                />
            ) : entry.media && filePath ? (
                <LoadedPage entry={entry} filePath={filePath} />
            ) : (
                <InlineLayoutSkeleton />
            )}
        </PageWrapper>
    )
}

function LoadedPage({ entry, filePath }: { entry: AnimeEntry; filePath: string }) {
    const mediastream = useMediastream(filePath)
    const [view, setView] = useAtom(episodeViewModeAtom)
    const playerRef = useRef<HTMLVideoElement>(null)
    const episode = entry.episodes?.find(({ localFile }) => localFile?.path === filePath)
    const episodeNumber = episode?.episodeNumber ?? 1
    /** Number of the episode that was selected when the page opened. */
    const [requestedEpisode] = useState(episodeNumber)

    return (
        <>
            <InlineProgressUpdateWatcher
                playerRef={playerRef}
                media={entry.media}
                // Specials don't count towards the list progress.
                currentEpisodeNumber={
                    (episode?.type ?? "main") === "main" ? (episode?.progressNumber ?? episodeNumber) : null
                }
                currentProgress={entry.listData?.progress ?? 0}
                url={mediastream.stream?.url}
            />
            <PlayerInlineLayout
                mediaId={entry.mediaId ?? undefined}
                title={entry.media?.title?.userPreferred}
                currentEpisodeNumber={episodeNumber}
                requestedEpisode={requestedEpisode}
                // The list scrolls to the current episode whenever this value changes. Don't pass the episode records:
                // each response can change them, because they contain the time until the next episode airs.
                episodes={entry.episodes?.map(({ episodeNumber }) => episodeNumber).join()}
                rightHeaderActions={
                    <>
                        <UpdateProgressButton />
                        <MediastreamPlaybackInfoButton mediastream={mediastream} />
                        <EpisodeViewToggle view={view} onViewChange={setView} />
                    </>
                }
                mediaPlayer={
                    <MediastreamPlayer
                        key={filePath}
                        playerRef={playerRef}
                        entry={entry}
                        episode={episode}
                        filePath={filePath}
                        mediastream={mediastream}
                    />
                }
                episodeList={<MediastreamEpisodeList entry={entry} view={view} />}
            />
        </>
    )
}
