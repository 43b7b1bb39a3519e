import { useAtom, useAtomValue } from "jotai"
import { LayoutGrid, List } from "lucide-react"
import { useEffect, useRef } from "react"
import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { usePathname, useRouter, useSearchParams } from "@/core/navigation/router"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { checkedStoredAtom } from "@/core/state/stored-atom"
import { videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { InlineProgressUpdateWatcher } from "@/player/inline/inline-progress-update-watcher"
import { PlayerInlineLayout } from "@/player/inline/player-inline-layout"
import { UpdateProgressButton } from "@/player/inline/update-progress-button"
import { Skeleton } from "@/ui/feedback/skeleton"
import { cn } from "@/ui/foundation/class-names"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { useMediastreamFilePath } from "../start/device-playback-settings"
import { MediastreamEpisodeList } from "./mediastream-episode-list"
import { MediastreamPlaybackInfoButton } from "./mediastream-playback-info-button"
import { MediastreamPlayer } from "./mediastream-player"
import { useMediastream } from "./use-mediastream"

const episodeViewModeAtom = checkedStoredAtom<"list" | "grid">("tov-mediastream-episode-view-mode", "list", (stored) =>
    stored === "grid" ? "grid" : "list",
)

/** Plays a file of the library in the page. */
export function MediastreamPage() {
    const mediaId = useSearchParams().get("id")
    const { data: entry, isLoading } = useGetAnimeEntry(mediaId)
    const { filePath } = useMediastreamFilePath()
    const isFullscreen = useAtomValue(videoCoreFullscreenAtom)
    useWayHome(!mediaId || (!isLoading && (!entry || !filePath)))

    return (
        <PageWrapper className={cn("px-gutter pt-4 pb-16", isFullscreen && "z-100")}>
            {entry?.media && filePath ? <LoadedPage entry={entry} filePath={filePath} /> : <LoadingPage />}
        </PageWrapper>
    )
}

/** There is nothing to play. */
function useWayHome(isNeeded: boolean): void {
    const { replace } = useRouter()
    const isOwnAddress = usePathname().startsWith("/mediastream")
    useEffect(() => {
        if (isNeeded && isOwnAddress) replace("/")
    }, [isNeeded, isOwnAddress, replace])
}

function LoadedPage({ entry, filePath }: { entry: AnimeEntry; filePath: string }) {
    const page = useMediastream(filePath)
    const [view, setView] = useAtom(episodeViewModeAtom)
    const playerRef = useRef<HTMLVideoElement>(null)
    const episode = entry.episodes?.find(({ localFile }) => localFile?.path === filePath)
    const episodeNumber = episode?.episodeNumber ?? 1
    const isList = view === "list"

    return (
        <>
            <InlineProgressUpdateWatcher
                playerRef={playerRef}
                media={entry.media}
                currentEpisodeNumber={episodeNumber}
                currentProgress={entry.listData?.progress ?? 0}
                url={page.stream?.url}
            />
            <PlayerInlineLayout
                mediaId={entry.mediaId ?? undefined}
                title={entry.media?.title?.userPreferred}
                currentEpisodeNumber={episodeNumber}
                episodes={entry.episodes}
                rightHeaderActions={
                    <>
                        <UpdateProgressButton />
                        <MediastreamPlaybackInfoButton page={page} />
                        <NamedIconButton
                            label={isList ? "Switch to grid view" : "Switch to list view"}
                            icon={isList ? <LayoutGrid /> : <List />}
                            intent="gray-basic"
                            onClick={() => setView(isList ? "grid" : "list")}
                        />
                    </>
                }
                mediaPlayer={
                    <MediastreamPlayer
                        key={filePath}
                        playerRef={playerRef}
                        entry={entry}
                        episode={episode}
                        filePath={filePath}
                        page={page}
                    />
                }
                episodeList={<MediastreamEpisodeList entry={entry} view={view} />}
            />
        </>
    )
}

function LoadingPage() {
    return (
        <div className="space-y-4">
            <Skeleton className="h-10 w-full" />
            <div className="grid gap-4 2xl:grid-cols-[minmax(0,1fr)_450px]">
                <Skeleton className="aspect-video h-auto w-full" />
                <Skeleton className="hidden h-full 2xl:block" />
            </div>
        </div>
    )
}
