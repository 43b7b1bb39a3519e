import { useAtomValue } from "jotai"
import { useEffect, useRef } from "react"
import { useDebridGetTorrentFilePreviews } from "@/core/api/debrid"
import { useGetTorrentstreamTorrentFilePreviews } from "@/core/api/torrentstream"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { AnimeTorrent, TorrentFilePreview } from "@/core/records/torrent"
import type { StreamKind } from "@/playback/streams/stream-kinds"
import {
    CANT_STREAM_EPISODE,
    canStreamSelectedEpisodeAtom,
    torrentSearchStreamEpisodeAtom,
} from "@/torrents/torrent-search-state"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { ScrollArea } from "@/ui/fields/scroll-area"
import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { TorrentFileTreeSelect } from "./torrent-file-tree-select"
import { useStreamPickedFile } from "./use-stream-picked-file"

interface KindFacts {
    getFileValue: (file: TorrentFilePreview) => string | number
    listClass: string
    /** Delay in ms before the list scrolls to the file that is probably the requested episode. */
    scrollDelay: number
}

const KINDS: Record<StreamKind, KindFacts> = {
    torrent: { getFileValue: ({ index }) => index ?? 0, listClass: "h-[80vh] lg:h-[60vh]", scrollDelay: 500 },
    debrid: { getFileValue: ({ fileId }) => String(fileId ?? ""), listClass: "h-[75vh]", scrollDelay: 1000 },
}

interface StreamFileSelectionProps {
    kind: StreamKind
    entry: AnimeEntry
    torrent: AnimeTorrent
    isOpen: boolean
}

export function StreamFileSelection({ kind, entry, torrent, isOpen }: StreamFileSelectionProps) {
    const { getFileValue, listClass, scrollDelay } = KINDS[kind]
    const canStream = useAtomValue(canStreamSelectedEpisodeAtom)
    const request = useTorrentFiles({ kind, entry, torrent, isOpen })
    const { data: files, isLoading, isError, isFetching, refetch } = request
    const [chosen, choose] = useResettingState<TorrentFilePreview | undefined>(torrent, undefined)
    const stream = useStreamPickedFile(kind, entry)

    const onlyFile = canStream && files?.length === 1 ? files[0] : undefined
    useEffect(() => {
        if (isOpen && onlyFile) stream(onlyFile, [onlyFile])
    }, [isOpen, onlyFile, stream])

    const likelyFiles = files?.filter(({ isLikely }) => isLikely) ?? []
    const hasOneLikelyMatch = likelyFiles.length === 1
    const selected = chosen ?? (hasOneLikelyMatch ? likelyFiles[0] : undefined)
    const { list, row } = useScrollToRow(hasOneLikelyMatch && !onlyFile, scrollDelay)

    if (isLoading) return <LoadingSpinner title="Fetching torrent info..." containerClass="h-60" />
    if (onlyFile) return <LoadingSpinner title="Launching stream..." containerClass="h-60" />
    if (isError) {
        return (
            <LuffyError
                title="The files could not be loaded"
                reset={refetch}
                isResetting={isFetching}
                className="mb-10"
            />
        )
    }
    return (
        <div className="flex min-h-0 flex-col gap-4 p-4 sm:p-6">
            <ScrollArea viewportRef={list} className={`min-h-0 shrink ${listClass}`} viewportClass="pr-4">
                <TorrentFileTreeSelect
                    filePreviews={files}
                    selectedValue={selected && getFileValue(selected)}
                    onFileSelect={(value) => choose(files?.find((file) => getFileValue(file) === value))}
                    getFileValue={getFileValue}
                    hasLikelyMatch={likelyFiles.length > 0}
                    hasOneLikelyMatch={hasOneLikelyMatch}
                    likelyMatchRef={row}
                />
            </ScrollArea>
            {!canStream && <p className="text-muted text-sm">{CANT_STREAM_EPISODE}</p>}
            <Button
                className="w-full"
                disabled={!selected || !canStream}
                onClick={() => selected && stream(selected, files ?? [])}
            >
                Stream
            </Button>
        </div>
    )
}

function useTorrentFiles({ kind, entry, torrent }: StreamFileSelectionProps) {
    const episodeNumber = useAtomValue(torrentSearchStreamEpisodeAtom)?.episodeNumber
    const request = { torrent, media: entry.media, episodeNumber }
    const torrentFiles = useGetTorrentstreamTorrentFilePreviews(request, { enabled: kind === "torrent" })
    const debridFiles = useDebridGetTorrentFilePreviews(request, { enabled: kind === "debrid" })
    return kind === "torrent" ? torrentFiles : debridFiles
}

const MARGIN = 16

/** Scrolls a row to the top of the list after a delay. Returns refs for the list and the row. */
function useScrollToRow(isWanted: boolean, delay: number) {
    const list = useRef<HTMLDivElement>(null)
    const row = useRef<HTMLButtonElement>(null)
    useEffect(() => {
        if (!isWanted) return
        const timer = setTimeout(() => {
            if (!list.current || !row.current) return
            const distance = row.current.getBoundingClientRect().top - list.current.getBoundingClientRect().top
            list.current.scrollBy({ top: distance - MARGIN, behavior: prefersReducedMotion() ? "instant" : "smooth" })
        }, delay)
        return () => clearTimeout(timer)
    }, [isWanted, delay])
    return { list, row }
}
