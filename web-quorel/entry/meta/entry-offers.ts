import type { AnimeEntry } from "@/core/records/anime-entry"
import { isCustomSourceMediaId } from "@/entry/media/custom-source-media"

interface EntrySituation {
    isLibraryView: boolean
    /** True if a torrent client or a debrid service is configured. */
    canDownload: boolean
}

/** Returns which actions and notices the page of an anime shows. */
export function getEntryActions(entry: AnimeEntry, { isLibraryView, canDownload }: EntrySituation) {
    const { mediaId, media, libraryData, anidbId, _isCovenaEntry: isOnCovenaHost } = entry
    const isReleased = media?.status !== "NOT_YET_RELEASED"
    const isCustomSource = isCustomSourceMediaId(mediaId)
    return {
        isCustomSource,
        /** True if the page shows files that belong to this server, not to a Covena host. */
        handlesFiles: isLibraryView && !!libraryData && !isOnCovenaHost,
        searchesTorrents: canDownload && isReleased && !isOnCovenaHost,
        namesHost: isLibraryView && !!isOnCovenaHost,
        lacksMetadata: !anidbId && isReleased && !isCustomSource,
    }
}
