import { useEffect, useRef } from "react"
import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { useLibraryFileUrl } from "@/core/api/library-file-urls"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import { useSearchParams } from "@/core/navigation/router"
import { useEntryAddress } from "@/core/navigation/use-entry-address"
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import { EpisodeGridItem } from "@/entry/episodes/episode-grid-item"
import { getEpisodeGridItemValues } from "@/entry/episodes/episode-grid-item-values"
import { EpisodeInfoModal } from "@/entry/episodes/episode-info-modal"
import { getEpisodeKey } from "@/entry/episodes/episode-key"
import { EpisodeListGrid } from "@/entry/episodes/episode-list-grid"
import { isEpisodeWatched } from "@/entry/episodes/watched-episode"
import { EntryPageFallback } from "@/entry/page/entry-page-fallback"
import { PluginEpisodeGridItemMenuItems } from "@/extensions/places"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { languageOf, withApostrophes } from "@/ui/media/media-text"
import { BackLink } from "@/ui/navigation/back-link"
import { useMediastreamFilePath } from "./device-playback-settings"
import { getTrackedProgress, useExternalPlayer } from "./use-external-player"
import { useExternalPlayerLink } from "./use-external-player-link"
import { useLocalSubtitleUrls } from "./use-local-subtitle-urls"

const log = createLogger("MEDIALINKS")

/** Opens the selected episode in the user's external player, and lists the anime's episodes. */
export function MedialinksPage() {
    const mediaId = useSearchParams().get("id")
    const request = useGetAnimeEntry(mediaId)
    const entry = request.data
    const { filePath, chooseFile } = useChosenFile(entry)
    const getAddress = useEntryAddress()

    if (!entry) {
        return <EntryPageFallback type="anime" mediaId={mediaId} request={request} placeholder={<LoadingSpinner />} />
    }
    const { media } = entry
    if (!media) return <LoadingSpinner />
    const episodes = (["main", "special", "nc"] as const).flatMap(
        (type) => entry.episodes?.filter((episode) => episode.type === type) ?? [],
    )
    const progress = entry.listData?.progress ?? 0
    return (
        <>
            <CustomLibraryBanner discrete />
            <PageWrapper className="space-y-stack px-gutter pt-4 pb-16">
                <header className="flex items-center gap-4">
                    <BackLink href={getAddress("anime", entry.mediaId)} label="Back to the anime" />
                    <h1 lang={languageOf(media.title?.userPreferred)} className="min-w-0 truncate font-bold text-2xl">
                        {withApostrophes(media.title?.userPreferred)}
                    </h1>
                </header>
                <EpisodeListGrid>
                    {episodes.map((episode) => (
                        <EpisodeGridItem
                            key={getEpisodeKey(episode)}
                            {...getEpisodeGridItemValues(episode)}
                            id={`episode-${episode.episodeNumber}`}
                            media={media}
                            title={episode.displayTitle || media.title?.userPreferred}
                            fileName={episode.localFile?.parsedInfo?.original}
                            isFiller={episode.episodeMetadata?.isFiller}
                            length={episode.episodeMetadata?.length}
                            isWatched={isEpisodeWatched(episode.progressNumber, progress)}
                            watchedProgress={progress}
                            isSelected={!!filePath && episode.localFile?.path === filePath}
                            // A double click must not open two players.
                            onClick={({ detail }) => detail < 2 && chooseFile(episode.localFile?.path)}
                            action={<EpisodeActions episode={episode} />}
                        />
                    ))}
                </EpisodeListGrid>
            </PageWrapper>
        </>
    )
}

function EpisodeActions({ episode }: { episode: AnimeEntryEpisode }) {
    const { image, airDate, length, summary, overview } = episode.episodeMetadata ?? {}
    return (
        <>
            <EpisodeInfoModal
                title={episode.displayTitle}
                image={image}
                episodeTitle={episode.episodeTitle}
                airDate={airDate}
                length={length}
                summary={summary || overview}
                isInvalid={episode.isInvalid}
                filename={episode.localFile?.parsedInfo?.original}
            />
            <PluginEpisodeGridItemMenuItems isDropdownMenu type="medialinks" episode={episode} />
        </>
    )
}

/**
 * Opens the selected file in the external player, and then clears the selection. `usePlayMediaFile` selects a file
 * before it opens this page.
 */
function useChosenFile(entry: AnimeEntry | null | undefined) {
    const { filePath, setFilePath } = useMediastreamFilePath(entry?.mediaId)
    const { encodePath } = useExternalPlayerLink()
    const { externalPlayerLink, playExternally } = useExternalPlayer()
    const getLibraryFileUrl = useLibraryFileUrl()
    const findSubtitles = useLocalSubtitleUrls()
    const openedPath = useRef<string>(undefined)
    /** The file that opens as soon as its subtitles have been found. */
    const pendingPath = useRef<string>(undefined)

    const open = useLatestCallback(async ({ media, episodes, mediaId }: AnimeEntry, path: string) => {
        const episode = episodes?.find(({ localFile }) => localFile?.path === path)
        log.info("Filepath", path, "Episode", episode?.displayTitle)
        if (!episode) {
            log.error("Episode not found.")
            toast.error("Episode not found.")
            return
        }
        if (episode.type !== "main") log.warning("Episode is not a main episode. Cannot track progress.")
        if (!externalPlayerLink) {
            log.error("External player link is not set.")
            toast.warning("External player link is not set.")
            return
        }
        // Finding the subtitles can take a while, so the user may click the same file again or select another one.
        if (pendingPath.current === path) return
        pendingPath.current = path
        const [url, subtitleUrls] = await Promise.all([
            getLibraryFileUrl({ path, encodePath }),
            findSubtitles(path, encodePath),
        ])
        if (pendingPath.current !== path) return
        pendingPath.current = undefined
        playExternally({
            url,
            subtitleUrls,
            title: media?.title?.userPreferred,
            episodeNumber: episode.progressNumber,
            progress: getTrackedProgress(mediaId ?? 0, episode),
        })
        openedPath.current = undefined
        setFilePath(undefined)
    })

    useEffect(() => {
        if (!entry || !filePath || openedPath.current === filePath) return
        openedPath.current = filePath
        void open(entry, filePath)
    }, [entry, filePath, open])

    const chooseFile = (path: string | null | undefined) => {
        if (!path || !entry) return
        // A file stays selected if it couldn't be opened. Selecting it again has no effect, so open it here.
        if (path === filePath) void open(entry, path)
        else setFilePath(path)
    }
    return { filePath, chooseFile }
}
