import { useAtom } from "jotai"
import { useState } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { AnimeTorrent } from "@/core/records/torrent"
import { useServerStatus } from "@/core/state/server-status"
import { useThemeSettings } from "@/core/state/theme-settings"
import { useEpisodeSpoilerState } from "@/entry/episodes/spoiler-hiding"
import { BUTTON_STYLES, Button } from "@/ui/feedback/button"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { RequestContent } from "@/ui/feedback/request-content"
import { cn } from "@/ui/foundation/class-names"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { AppLink } from "@/ui/navigation/app-link"
import { TorrentConfirmationModal } from "../download/torrent-confirmation-modal"
import { TorrentFileSelectionDownloadDrawer } from "../download/torrent-file-selection-download-drawer"
import {
    selectedTorrentsAtom,
    type TorrentSearchDrawerType,
    useTorrentSearchStreamEpisode,
} from "../torrent-search-state"
import { shouldLookForBatches } from "./batches"
import { PreviousTorrentSelection } from "./previous-torrent-selection"
import { SearchParameters } from "./search-parameters"
import { SearchRetryNotice } from "./search-retry-notice"
import { StreamEpisode } from "./stream-episode"
import { toggleTorrent } from "./toggle-torrent"
import { TorrentListSkeleton, TorrentResultList } from "./torrent-result-list"
import { type TorrentSearch, useTorrentSearch } from "./use-torrent-search"

interface TorrentSearchContainerProps {
    type: TorrentSearchDrawerType
    entry: AnimeEntry
}

/** Searches for an anime's torrents and lets the user select them: several for a download, one for a stream. */
export function TorrentSearchContainer({ type, entry }: TorrentSearchContainerProps) {
    const [startsWithBatches] = useState(() => shouldLookForBatches(entry, type))
    const search = useTorrentSearch(entry, startsWithBatches)
    const { torrentSearchStreamEpisode: streamEpisode } = useTorrentSearchStreamEpisode()
    const isForStream = type !== "download"
    return (
        <div
            data-torrent-search-container
            className={cn("flex grow flex-col gap-6 xl:min-h-0", isForStream && "xl:flex-row xl:gap-8")}
        >
            <div
                data-torrent-search-container-param-container
                className={cn("@container shrink-0 space-y-4", isForStream && "xl:w-[35%] xl:overflow-y-auto")}
            >
                {isForStream && streamEpisode && <StreamEpisode episode={streamEpisode} entry={entry} />}
                <SearchParameters entry={entry} search={search} />
            </div>
            <div
                data-torrent-search-container-torrents-container
                className="flex min-w-0 grow flex-col gap-3 xl:min-h-0"
            >
                {search.selectedProviderExtension ? (
                    <SearchResults type={type} entry={entry} search={search} />
                ) : (
                    <NoProvider {...search} />
                )}
            </div>
        </div>
    )
}

function NoProvider({ providerRequest }: TorrentSearch) {
    return (
        <RequestContent
            request={providerRequest}
            title="Your sources could not be loaded"
            placeholder={<TorrentListSkeleton />}
        >
            {(providers) => (
                <LuffyError title="No extension selected">
                    {providers.length === 0 && (
                        <AppLink href="/extensions" className={BUTTON_STYLES.root({ intent: "white" })}>
                            Add extensions
                        </AppLink>
                    )}
                </LuffyError>
            )}
        </RequestContent>
    )
}

function SearchResults({ type, entry, search }: TorrentSearchContainerProps & { search: TorrentSearch }) {
    const { data, isLoading, isError, isFetching, refetch, choices } = search
    const { selectedTorrents, onToggleTorrent } = useTorrentSelection(type)
    const isSpoiler = useIsSpoiler(entry)
    const media = entry.media ?? NO_MEDIA
    const hasDebrid = useServerStatus()?.debridSettings?.enabled === true
    return (
        <>
            {type !== "download" && (
                <PreviousTorrentSelection
                    type={type}
                    entry={entry}
                    debridAvailability={hasDebrid ? data?.debridInstantAvailability : undefined}
                    isSpoiler={isSpoiler}
                />
            )}
            {isError ? (
                <LuffyError title="Search failed">
                    <p>Failed to retrieve torrents from the provider.</p>
                    <Button
                        intent="warning-subtle"
                        className="mt-4"
                        loading={isFetching}
                        onClick={() => void refetch()}
                    >
                        Retry Search
                    </Button>
                </LuffyError>
            ) : (
                <>
                    <SearchRetryNotice isRetrying={search.isAutoRetrying} nextRetryAt={search.nextRetryAt} />
                    <TorrentResultList
                        key={choices.type}
                        media={media}
                        searchType={choices.type}
                        searchKey={search.searchKey}
                        answer={data}
                        isLoading={isLoading}
                        selectedTorrents={selectedTorrents}
                        onToggleTorrent={onToggleTorrent}
                        showsDebridAvailability={hasDebrid && !type.startsWith("torrentstream")}
                        isSpoiler={isSpoiler}
                    />
                </>
            )}
            {type === "download" && (
                <>
                    <TorrentConfirmationModal onToggleTorrent={onToggleTorrent} media={media} entry={entry} />
                    <TorrentFileSelectionDownloadDrawer entry={entry} />
                </>
            )}
        </>
    )
}

const NO_MEDIA = {}

function useTorrentSelection(type: TorrentSearchDrawerType) {
    const [selectedTorrents, setSelectedTorrents] = useAtom(selectedTorrentsAtom)
    const onToggleTorrent = useLatestCallback((torrent: AnimeTorrent) =>
        setSelectedTorrents((selected) => toggleTorrent(selected, torrent, type)),
    )
    return { selectedTorrents, onToggleTorrent }
}

function useIsSpoiler({ mediaId, listData }: AnimeEntry): boolean {
    const { torrentSearchStreamEpisode } = useTorrentSearchStreamEpisode()
    const { isSpoiler } = useEpisodeSpoilerState(useThemeSettings(), {
        mediaId,
        episodeNumber: torrentSearchStreamEpisode?.progressNumber ?? 0,
        watchedProgress: listData?.progress ?? 0,
        spoilerMode: "blur",
    })
    return isSpoiler
}
