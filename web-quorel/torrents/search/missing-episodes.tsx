import type { EntryDownloadInfo } from "@/core/records/anime-entry"

const MAX_NAMED = 5

export function TorrentSearchMissingEpisodes({ episodes }: { episodes: EntryDownloadInfo["episodesToDownload"] }) {
    if (!episodes?.length) return null
    const numbers = episodes.map(({ episodeNumber }) => episodeNumber ?? 0).sort((a, b) => a - b)
    const named = numbers.slice(0, MAX_NAMED).join(", ")
    return (
        <p data-torrent-search-drawer-episode-list className="text-muted-highlight text-sm tabular-nums">
            <span className="font-semibold text-foreground">Missing episode{numbers.length > 1 && "s"}: </span>
            {numbers.length > MAX_NAMED ? `${named}, ..., ${numbers.at(-1)}` : named}
        </p>
    )
}
