import { memo, useMemo, useState } from "react"
import { useListAnimeTorrentProviderExtensions } from "@/core/api/extensions"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { AnimeTorrent, TorrentSearchResult } from "@/core/records/torrent"
import { getTorrentId } from "@/core/state/torrent-id"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { Skeleton } from "@/ui/feedback/skeleton"
import { type FoundTorrent, findParsedName, listFoundTorrents } from "./found-torrents"
import { type DescribeResult, describeMatchedResult, describeNamedResult } from "./result-description"
import { filterTorrentResults, type ResultFilterName, type TorrentResultFilters } from "./result-filters"
import { sortTorrentResults, useTorrentListSort } from "./result-sorting"
import type { TorrentSearchType } from "./search-choices"
import { TorrentListScrollArea } from "./torrent-list-scroll-area"
import { TorrentListToolbar } from "./torrent-list-toolbar"
import { TorrentResultItem, type TorrentResultItemProps } from "./torrent-result-item"

interface TorrentResultListProps {
    media: AnimeMedia
    searchType: TorrentSearchType
    /** Identifies the search that `answer` belongs to. */
    searchKey: string
    answer: TorrentSearchResult | null | undefined
    isLoading: boolean
    selectedTorrents: AnimeTorrent[]
    onToggleTorrent: (torrent: AnimeTorrent) => void
    /** If true, marks torrents whose files the debrid service already has. */
    showsDebridAvailability: boolean
    isSpoiler: boolean
}

/** The search results, which can be filtered, sorted and selected. */
export const TorrentResultList = memo(function TorrentResultList({
    media,
    searchType,
    searchKey,
    answer,
    isLoading,
    selectedTorrents,
    onToggleTorrent,
    showsDebridAvailability,
    isSpoiler,
}: TorrentResultListProps) {
    const { sortField, sortDirection, handleSortChange } = useTorrentListSort()
    const { filters, handleFilterChange } = useTorrentListFilters()
    const { data: providers } = useListAnimeTorrentProviderExtensions()
    const found = useMemo(() => listFoundTorrents(answer, searchType), [answer, searchType])
    const results = useMemo(
        () =>
            sortTorrentResults(filterTorrentResults(found, answer?.torrentMetadata, filters), sortField, sortDirection),
        [found, answer, filters, sortField, sortDirection],
    )
    const selectedIds = useMemo(() => new Set(selectedTorrents.map(getTorrentId)), [selectedTorrents])

    if (isLoading) return <TorrentListSkeleton />
    if (!answer || found.length === 0) return <LuffyError title="Nothing found" />
    return (
        <>
            <TorrentListToolbar
                resultCount={results.length}
                sortField={sortField}
                sortDirection={sortDirection}
                filters={filters}
                onSortChange={handleSortChange}
                onFilterChange={handleFilterChange}
            />
            <TorrentListScrollArea
                results={results}
                view={[searchKey, sortField, sortDirection, ...filters].join(" ")}
                selectedIds={selectedIds}
            >
                {(result) => {
                    const { infoHash, provider } = result.torrent
                    const isProviderShown = !!provider && answer.includedSpecialProviders?.includes(provider)
                    return (
                        <ResultRow
                            result={result}
                            answer={answer}
                            describe={searchType === "smart" ? describeMatchedResult : describeNamedResult}
                            media={media}
                            debridCached={
                                showsDebridAvailability &&
                                !!infoHash &&
                                infoHash in (answer.debridInstantAvailability ?? {})
                            }
                            isSelected={selectedIds.has(getTorrentId(result.torrent))}
                            onClick={onToggleTorrent}
                            extensionName={
                                isProviderShown ? providers?.find(({ id }) => id === provider)?.name : undefined
                            }
                            isSpoiler={isSpoiler}
                        />
                    )
                }}
            </TorrentListScrollArea>
        </>
    )
})

export function TorrentListSkeleton() {
    return (
        <div className="space-y-2">
            {[0, 1, 2, 3].map((place) => (
                <Skeleton key={place} className="h-24 rounded-xl" />
            ))}
        </div>
    )
}

type ResultRowProps = Omit<TorrentResultItemProps, "torrent" | "description" | "metadata"> & {
    result: FoundTorrent
    answer: TorrentSearchResult
    describe: DescribeResult
}

const ResultRow = memo(function ResultRow({ result, answer, describe, ...item }: ResultRowProps) {
    const { torrent } = result
    return (
        <TorrentResultItem
            {...item}
            torrent={torrent}
            description={describe(result, item.media, answer)}
            metadata={findParsedName(answer.torrentMetadata, torrent)?.metadata}
        />
    )
})

function useTorrentListFilters() {
    const [filters, setFilters] = useState<TorrentResultFilters>(new Set())
    const handleFilterChange = (name: ResultFilterName, isOn: boolean) => {
        const others = [...filters].filter((other) => other !== name)
        setFilters(new Set(isOn ? [...others, name] : others))
    }
    return { filters, handleFilterChange }
}
