/*
 * Lets the user pick single files of one torrent and starts its download with the torrent client.
 * The file paths come from the server, and each file is known from then on by its position in that
 * list. The tree reports the chosen positions, and on download they are inverted, because the
 * request names the files to leave out. The search closes only after the server has accepted the
 * request.
 */
import { Download } from "lucide-react"
import { useMemo, useState } from "react"
import { useTorrentClientDownload, useTorrentClientGetFiles } from "@/core/api/torrent-client"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { AnimeTorrent, TorrentFilePreview } from "@/core/records/torrent"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { ScrollArea } from "@/ui/fields/scroll-area"
import { TorrentFileTreeMultiSelect } from "../choosing/torrent-file-tree-multi-select"
import { useCloseTorrentSearch } from "./use-close-torrent-search"

interface DownloadFileSelectionProps {
    media: AnimeMedia
    torrent: AnimeTorrent
    destination: string
}

export function DownloadFileSelection({ media, torrent, destination }: DownloadFileSelectionProps) {
    const {
        data: paths,
        isLoading,
        isError,
        isFetching,
        refetch,
    } = useTorrentClientGetFiles({ torrent, provider: torrent.provider })
    // The entries are rebuilt only when new paths arrive, so a change of the selection leaves the
    // tree's `files` array the same. The order of `paths` must be kept, because the position
    // becomes the file's index.
    const files = useMemo(() => (paths ?? []).map(describeFile), [paths])
    // Holds file indices, not positions in the displayed tree. It starts empty, which keeps the
    // download button disabled until a file is chosen.
    const [selected, setSelected] = useState<number[]>([])
    const { mutate, isPending } = useTorrentClientDownload()
    const endSearch = useCloseTorrentSearch()

    const download = () => {
        // Turns the selection into its complement. With five files and `selected` as [1, 3],
        // `indices` becomes [0, 2, 4]. If every file is selected, it is empty.
        const indices = files.map(getIndex).filter((index) => !selected.includes(index))
        mutate(
            {
                torrents: [torrent],
                destination,
                smartSelect: { enabled: false, missingEpisodeNumbers: [] },
                deselect: { enabled: true, indices },
                media,
            },
            { onSuccess: () => endSearch("/torrent-list") },
        )
    }

    if (isLoading) return <LoadingSpinner containerClass="h-60" />
    if (isError) return <LuffyError title="The files could not be loaded" reset={refetch} isResetting={isFetching} />
    return (
        <>
            <ScrollArea className="h-[55dvh] min-h-0 shrink" viewportClass="pr-4">
                <TorrentFileTreeMultiSelect
                    filePreviews={files}
                    selectedIndices={selected}
                    onSelectionChange={setSelected}
                    getFileValue={getIndex}
                />
            </ScrollArea>
            <div className="flex flex-wrap items-center justify-between gap-3">
                <p className="text-muted text-sm tabular-nums">
                    {selected.length} of {files.length} files selected
                </p>
                <Button
                    intent="white"
                    leftIcon={<Download />}
                    className="max-sm:w-full"
                    loading={isPending}
                    disabled={isPending || selected.length === 0}
                    onClick={download}
                >
                    Download selected files
                </Button>
            </div>
        </>
    )
}

/**
 * The tree's selection values and the complement in `download` both use this function. They must
 * agree, or the wrong files would be excluded.
 */
const getIndex = ({ index }: TorrentFilePreview) => index ?? 0

/**
 * Creates the file tree's entry for a file. `index` is the file's position in the torrent, by which the torrent client
 * identifies it.
 */
function describeFile(path: string, index: number): TorrentFilePreview {
    // "Show/01.mkv" gives "01.mkv". Without a slash, `lastIndexOf` returns -1 and the slice starts
    // at 0, so the whole path is kept. A path that ends in a slash gives an empty name, for which
    // the full path is shown instead.
    const name = path.slice(path.lastIndexOf("/") + 1)
    return { index, path, displayTitle: name || path, displayPath: path, isLikely: false }
}
