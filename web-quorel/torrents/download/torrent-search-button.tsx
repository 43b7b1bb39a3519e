/*
 * Renders the button that opens the torrent search, with a label and colour that reflect how many
 * episodes are missing. Both derive from the entry's `downloadInfo`, and missing data counts as
 * zero episodes.
 */
import { useSetAtom } from "jotai"
import { Download } from "lucide-react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { AnimeMetaSectionButton } from "@/entry/meta/anime-meta-section-button"
import { useEntryPageView } from "@/entry/page/entry-page-view"
import { torrentSearchDrawerTypeAtom } from "../torrent-search-state"

/** Opens the torrent search for downloads. */
export function TorrentSearchButton({ entry, onClick }: { entry: AnimeEntry; onClick?: () => void }) {
    const setDrawerType = useSetAtom(torrentSearchDrawerTypeAtom)
    const { isLibraryView } = useEntryPageView()
    return (
        <AnimeMetaSectionButton
            intent={isLibraryView ? getIntent(entry) : "gray-subtle"}
            leftIcon={<Download />}
            onClick={() => {
                // The search is opened before the caller's handler runs, so the handler already
                // finds the atom set.
                setDrawerType("download")
                onClick?.()
            }}
        >
            {describeDownload(entry)}
        </AnimeMetaSectionButton>
    )
}

const countMissing = ({ downloadInfo }: AnimeEntry) => downloadInfo?.episodesToDownload?.length ?? 0

/**
 * An inaccurate schedule takes precedence over the count, as it does in the label.
 */
function getIntent(entry: AnimeEntry) {
    if (entry.downloadInfo?.hasInaccurateSchedule) return "white-subtle"
    return countMissing(entry) > 0 ? "white" : "gray-subtle"
}

/**
 * Three missing episodes give "Download next 3 episodes", or "Download batch / 3 episodes" with
 * `batchAll`. A single one gives "Download next episode", without a number.
 */
function describeDownload(entry: AnimeEntry): string {
    const count = countMissing(entry)
    if (entry.downloadInfo?.hasInaccurateSchedule || count === 0) return "Download"
    if (entry.media?.format === "MOVIE") return "Download movie"
    const episodes = count > 1 ? `${count} episodes` : "episode"
    return `Download ${entry.downloadInfo?.batchAll ? "batch /" : "next"} ${episodes}`
}
