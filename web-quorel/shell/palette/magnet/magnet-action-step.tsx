import { useAtomValue, useSetAtom } from "jotai"
import { Cloud, Download, Play } from "lucide-react"
import { type ReactNode, useMemo } from "react"
import { useTorrentClientDownload } from "@/core/api/torrent-client"
import { useRouter } from "@/core/navigation/router"
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeTorrent } from "@/core/records/torrent"
import { useHasDebridService, useHasTorrentStreaming, useServerStatus } from "@/core/state/server-status"
import type { StreamKind } from "@/playback/streams/stream-kinds"
import { getDefaultTorrentDestination } from "@/torrents/download/torrent-destination"
import { languageOf } from "@/ui/media/media-text"
import { CommandItem } from "@/ui/overlays/command-menu"
import { useTovCommandContext } from "../tov-command-context"
import {
    goToMagnetStepAtom,
    magnetFlowEpisodeNumberAtom,
    magnetFlowLinkAtom,
    magnetFlowMediaIdAtom,
} from "./magnet-flow-state"
import { readMagnetLink } from "./magnet-link"
import { MagnetNotice, MagnetStep } from "./magnet-step"
import { useMagnetFlowAnime } from "./use-magnet-flow-anime"
import { useStreamMagnet } from "./use-stream-magnet"

export function MagnetActionStep() {
    const link = useAtomValue(magnetFlowLinkAtom)
    const mediaId = useAtomValue(magnetFlowMediaIdAtom)
    const episodeNumber = useAtomValue(magnetFlowEpisodeNumberAtom)
    const move = useSetAtom(goToMagnetStepAtom)
    const { entry, episodes } = useMagnetFlowAnime()
    const episode = episodes.find((each) => each.episodeNumber === episodeNumber)
    const torrent = useMemo(() => readMagnetLink(link ?? ""), [link])

    return (
        <MagnetStep heading="Choose an action" onBack={() => move({ link, mediaId })}>
            {entry && episode && <Actions entry={entry} episodes={episodes} episode={episode} torrent={torrent} />}
        </MagnetStep>
    )
}

interface ChosenMagnet {
    entry: AnimeEntry
    episodes: AnimeEntryEpisode[]
    episode: AnimeEntryEpisode
    torrent: AnimeTorrent
}

function Actions(magnet: ChosenMagnet) {
    const { entry, episode, torrent } = magnet
    const { hasTorrentStreaming } = useHasTorrentStreaming()
    const { hasDebridService } = useHasDebridService()
    const { settings } = useServerStatus() ?? {}
    const hasTorrentClient = settings?.torrent?.defaultTorrentClient !== "none"
    const destination = getDefaultTorrentDestination(entry, settings?.library?.libraryPath ?? "")
    const title = entry.media?.title?.userPreferred || entry.media?.title?.romaji
    return (
        <>
            <div className="flex gap-3 px-2 pb-2 text-sm">
                <p lang={languageOf(title)} className="min-w-0 truncate font-semibold">
                    {title}
                </p>
                <p className="shrink-0 text-muted-highlight">{episode.displayTitle}</p>
            </div>
            {!episode.aniDBEpisode && (
                <MagnetNotice>Streaming is unavailable for this episode because AniDB mapping is missing.</MagnetNotice>
            )}
            {hasTorrentClient && !destination && (
                <MagnetNotice>Download is unavailable because no default destination could be resolved.</MagnetNotice>
            )}
            {hasTorrentStreaming && <StreamAction {...magnet} kind="torrent" text="Stream" icon={<Play />} />}
            {hasDebridService && <StreamAction {...magnet} kind="debrid" text="Stream with Debrid" icon={<Cloud />} />}
            {hasTorrentClient && <DownloadAction entry={entry} torrent={torrent} destination={destination} />}
        </>
    )
}

interface StreamActionProps extends ChosenMagnet {
    kind: StreamKind
    text: string
    icon: ReactNode
}

function StreamAction({ kind, text, icon, ...magnet }: StreamActionProps) {
    const { select } = useTovCommandContext()
    const { stream, isFileChosenByUser } = useStreamMagnet(kind, magnet)
    return (
        <CommandItem
            value={`magnet-stream-${kind}`}
            leftIcon={icon}
            disabled={!magnet.episode.aniDBEpisode}
            onSelect={() => select(stream)}
        >
            {isFileChosenByUser ? `${text} and pick a file` : text}
        </CommandItem>
    )
}

interface DownloadActionProps extends Pick<ChosenMagnet, "entry" | "torrent"> {
    destination: string
}

function DownloadAction({ entry: { media }, torrent, destination }: DownloadActionProps) {
    const { select } = useTovCommandContext()
    const { push } = useRouter()
    const { mutateAsync: download } = useTorrentClientDownload()
    return (
        <CommandItem
            value="magnet-download"
            leftIcon={<Download />}
            disabled={!media || !destination}
            onSelect={() => {
                if (!media) return
                const place = location.href
                // Don't navigate if the user has opened another page in the meantime.
                const follow = () => location.href === place && push("/torrent-list")
                const smartSelect = { enabled: false, missingEpisodeNumbers: [] }
                select(
                    () =>
                        void download({ torrents: [torrent], destination, smartSelect, media }).then(follow, () => {}),
                )
            }}
        >
            Download
        </CommandItem>
    )
}
