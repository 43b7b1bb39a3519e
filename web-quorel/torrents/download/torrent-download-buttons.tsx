/*
 * Offers the download actions that fit the selected torrents and the chosen method. With debrid
 * there is a single action for everything. Otherwise the choices range from saving the torrent
 * files to handing all or part of the content to the torrent client. The component starts nothing
 * by itself: each button calls a function from `downloads` or reports to the parent, and the busy
 * flags come back through the same object.
 */
import { CloudDownload, Download, FileDown, ListChecks, ListPlus } from "lucide-react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { AnimeTorrent } from "@/core/records/torrent"
import { useServerStatus } from "@/core/state/server-status"
import { Button } from "@/ui/feedback/button"
import { isBatchWithKnownEpisodes } from "./known-episodes"
import type { useTorrentDownloads } from "./use-torrent-downloads"

interface TorrentDownloadButtonsProps {
    torrents: AnimeTorrent[]
    entry: AnimeEntry
    usesDebrid: boolean
    /**
     * Derived from the hook, so a change to what it returns is checked here by the compiler.
     */
    downloads: ReturnType<typeof useTorrentDownloads>
    onChooseFiles: (torrent: AnimeTorrent) => void
}

const ROW_CLASS = "flex flex-col gap-2 sm:flex-row sm:flex-wrap sm:justify-end"
const NOTE_CLASS = "text-muted text-sm sm:text-right"

export function TorrentDownloadButtons({
    torrents,
    entry,
    usesDebrid,
    downloads,
    onChooseFiles,
}: TorrentDownloadButtonsProps) {
    // The empty object lets both names be undefined while there is no status. The optional reads
    // below then treat the client as chosen and debrid as not enabled.
    const { settings, debridSettings } = useServerStatus() ?? {}
    // `isBusy` disables the buttons, while the narrower flags decide which of them show a spinner.
    const { isBusy, isClientBusy, isDebridBusy, isSaving } = downloads
    // True for a single batch of a finished series that is partly missing. With 12 episodes of
    // which 4 are missing it is true, but with all 12 missing it is false, because the whole batch
    // is wanted then.
    const hasKnownEpisodes = isBatchWithKnownEpisodes(torrents, entry)
    // Returns early, because the client's options don't apply here. The note tells the user that
    // episodes already in the library are downloaded again, since this branch can't pick only the
    // missing ones.
    if (usesDebrid) {
        return (
            <div className="space-y-3">
                {hasKnownEpisodes && (
                    <p className={NOTE_CLASS}>
                        The whole batch is downloaded, with the episodes that are in your library.
                    </p>
                )}
                <div className={ROW_CLASS}>
                    <Button
                        intent="white"
                        leftIcon={<CloudDownload />}
                        loading={isDebridBusy}
                        disabled={isBusy}
                        onClick={downloads.downloadWithDebrid}
                    >
                        Download with Debrid service
                    </Button>
                </div>
            </div>
        )
    }

    const hasNoClient = settings?.torrent?.defaultTorrentClient === "none"
    // Undefined for an empty list, which is why the file choice below tests `torrent` as well as
    // the length.
    const [torrent] = torrents
    // Used only if debrid is not enabled. If it is, the button names the torrent client instead,
    // to set it apart from the debrid method.
    const allText = hasKnownEpisodes ? "Download all" : "Download"
    // Saving the torrent files is offered only if each torrent has a download URL, so one without
    // it hides the button for the whole selection. Choosing files needs exactly one torrent. The
    // white style marks the main action: the missing episodes if they are known, or else the full
    // download.
    return (
        <div className="space-y-3">
            {hasNoClient && <p className={NOTE_CLASS}>No torrent client is chosen in the settings.</p>}
            <div className={ROW_CLASS}>
                {torrents.every(({ downloadUrl }) => downloadUrl) && (
                    <Button
                        intent="gray-subtle"
                        leftIcon={<FileDown />}
                        loading={isSaving}
                        disabled={isBusy}
                        onClick={downloads.saveTorrentFiles}
                    >
                        Download '.torrent' files
                    </Button>
                )}
                {torrent && torrents.length === 1 && (
                    <Button
                        intent="gray-subtle"
                        leftIcon={<ListChecks />}
                        loading={isClientBusy}
                        disabled={isBusy}
                        onClick={() => onChooseFiles(torrent)}
                    >
                        Choose files to download
                    </Button>
                )}
                {hasKnownEpisodes && (
                    <Button
                        intent="white"
                        leftIcon={<ListPlus />}
                        loading={isClientBusy}
                        disabled={isBusy}
                        onClick={() => downloads.downloadEpisodes(listMissingEpisodes(entry))}
                    >
                        Download missing episodes
                    </Button>
                )}
                <Button
                    intent={hasKnownEpisodes ? "gray-subtle" : "white"}
                    leftIcon={<Download />}
                    loading={isClientBusy}
                    disabled={isBusy || hasNoClient}
                    onClick={downloads.downloadAll}
                >
                    {debridSettings?.enabled ? "Download with torrent client" : allText}
                </Button>
            </div>
        </div>
    )
}

/**
 * An entry without an episode number becomes an empty array, which `flatMap` removes. Entries
 * numbered 3, none and 5 give [3, 5]. An episode 0 is kept, because `??` replaces only null and
 * undefined.
 */
const listMissingEpisodes = ({ downloadInfo }: AnimeEntry) =>
    downloadInfo?.episodesToDownload?.flatMap(({ episodeNumber }) => episodeNumber ?? []) ?? []
