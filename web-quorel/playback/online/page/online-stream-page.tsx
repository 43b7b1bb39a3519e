import { useAtom } from "jotai"
import { LayoutGrid, List } from "lucide-react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { onlinestreamEpisodeViewModeAtom } from "@/core/state/onlinestream-preferences"
import { InlineProgressUpdateWatcher } from "@/player/inline/inline-progress-update-watcher"
import { PlayerInlineLayout } from "@/player/inline/player-inline-layout"
import { UpdateProgressButton } from "@/player/inline/update-progress-button"
import { Skeleton } from "@/ui/feedback/skeleton"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { OnlineStreamActions } from "./online-stream-actions"
import { OnlineStreamEpisodeList } from "./online-stream-episode-list"
import { OnlineStreamPlayerArea } from "./online-stream-player-area"
import { useOnlineStream } from "./use-online-stream"

export interface OnlineStreamPageProps {
    animeEntry: AnimeEntry
    animeEntryLoading: boolean
    hideBackButton: boolean
}

/** Plays an anime from the sources that extensions find on the web. */
export function OnlineStreamPage({ animeEntry, animeEntryLoading, hideBackButton }: OnlineStreamPageProps) {
    if (animeEntryLoading || !animeEntry.media) return <LoadingPage />
    return <LoadedPage key={animeEntry.mediaId} entry={animeEntry} hideBackButton={hideBackButton} />
}

function LoadedPage({ entry, hideBackButton }: { entry: AnimeEntry; hideBackButton: boolean }) {
    const page = useOnlineStream(entry)
    const [view, setView] = useAtom(onlinestreamEpisodeViewModeAtom)
    const { episodeNumber, episodes, stream, playerRef } = page
    const isList = view === "list"

    return (
        <>
            <InlineProgressUpdateWatcher
                playerRef={playerRef}
                media={entry.media}
                currentEpisodeNumber={episodeNumber}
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
                        <NamedIconButton
                            label={isList ? "Switch to grid view" : "Switch to list view"}
                            icon={isList ? <LayoutGrid /> : <List />}
                            intent="gray-basic"
                            onClick={() => setView(isList ? "grid" : "list")}
                        />
                    </>
                }
                mediaPlayer={<OnlineStreamPlayerArea entry={entry} page={page} />}
                episodeList={<OnlineStreamEpisodeList entry={entry} page={page} view={view} />}
                episodes={episodes}
                currentEpisodeNumber={episodeNumber}
            />
        </>
    )
}

function LoadingPage() {
    return (
        <div data-onlinestream-page-loading-container className="space-y-4">
            <Skeleton className="h-10 w-full" />
            <div className="grid gap-4 2xl:grid-cols-[minmax(0,1fr)_450px]">
                <Skeleton className="aspect-video h-auto w-full" />
                <Skeleton className="hidden h-full 2xl:block" />
            </div>
        </div>
    )
}
