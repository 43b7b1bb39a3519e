import { ScopeProvider } from "jotai-scope"
import { useGetAnilistAnimeDetails } from "@/core/api/anilist"
import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { useHasDebridService, useHasTorrentProvider, useServerStatus } from "@/core/state/server-status"
import { tovCommandInjectablesAtom } from "@/core/state/tov-command-injectables"
import { LibraryEpisodeSection } from "@/entry/library-view/library-episode-section"
import { AnimeEntryRankings } from "@/entry/media/anime-entry-rankings"
import { AnimeEntryStudio } from "@/entry/media/anime-entry-studio"
import { MediaGenresList } from "@/entry/media/media-genres-list"
import { RelationsRecommendationsSection } from "@/entry/media/relations-recommendations-section"
import { TorrentSearchButton, TorrentSearchDrawer } from "@/entry/places"
import {
    selectedTorrentsAtom,
    torrentSearchDrawerTypeAtom,
    torrentSearchEpisodeNumberAtom,
} from "@/torrents/torrent-search-state"
import { MediaPreviewLinks } from "./media-preview-links"
import { MediaPreviewModalContent } from "./media-preview-modal-content"

/**
 * State that the preview doesn't share with the page below. Otherwise, the preview would change that page's torrent
 * search and command palette items.
 */
const OWN_ATOMS = [
    torrentSearchDrawerTypeAtom,
    torrentSearchEpisodeNumberAtom,
    selectedTorrentsAtom,
    tovCommandInjectablesAtom,
]

export function AnimePreview({ mediaId }: { mediaId: number }) {
    const { data: entry, isLoading } = useGetAnimeEntry(mediaId)
    const { data: details, isLoading: areDetailsLoading } = useGetAnilistAnimeDetails(mediaId)
    const canDownload = useCanDownload()
    const { media, libraryData } = entry ?? {}
    return (
        <ScopeProvider atoms={OWN_ATOMS}>
            <MediaPreviewModalContent
                type="anime"
                entry={entry}
                entryLoading={isLoading}
                detailsLoading={areDetailsLoading}
                progressTotal={media?.episodes}
                facts={
                    <>
                        <AnimeEntryStudio studios={details?.studios} mediaId={mediaId} />
                        <MediaGenresList genres={details?.genres} />
                        <div className="flex w-full justify-center empty:hidden max-md:hidden lg:justify-start">
                            <AnimeEntryRankings type="anime" rankings={details?.rankings} />
                        </div>
                    </>
                }
                links={
                    media && (
                        <MediaPreviewLinks media={media} type="anime">
                            {entry && canDownload && media.status !== "NOT_YET_RELEASED" && (
                                <TorrentSearchButton entry={entry} />
                            )}
                        </MediaPreviewLinks>
                    )
                }
            >
                {entry && libraryData && <LibraryEpisodeSection entry={entry} hideCarousel maxCol={2} />}
                <RelationsRecommendationsSection entry={entry} details={details} maxCol={5} />
            </MediaPreviewModalContent>
            {entry && <TorrentSearchDrawer entry={entry} />}
        </ScopeProvider>
    )
}

function useCanDownload(): boolean {
    const { hasTorrentProvider } = useHasTorrentProvider()
    const { hasDebridService } = useHasDebridService()
    const hasTorrentClient = useServerStatus()?.settings?.torrent?.defaultTorrentClient !== "none"
    return hasTorrentProvider && (hasTorrentClient || hasDebridService)
}
