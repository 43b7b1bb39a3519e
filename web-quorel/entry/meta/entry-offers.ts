import type { AnimeEntry } from "@/core/records/anime-entry"
import { isCustomSourceMediaId } from "@/entry/media/custom-source-media"

interface EntrySituation {
    isLibraryView: boolean
    /** A torrent client or a debrid service is set up. */
    canDownload: boolean
}

/** What the page of an anime offers to do with it, and says of it. */
export function getEntryOffers(entry: AnimeEntry, { isLibraryView, canDownload }: EntrySituation) {
    const { mediaId, media, libraryData, anidbId, _isCovenaEntry: isOfHost } = entry
    const isReleased = media?.status !== "NOT_YET_RELEASED"
    const isCustomSource = isCustomSourceMediaId(mediaId)
    return {
        isCustomSource,
        /** The files are the user's own, and in view. */
        handlesFiles: isLibraryView && !!libraryData && !isOfHost,
        searchesTorrents: canDownload && isReleased && !isOfHost,
        namesHost: isLibraryView && !!isOfHost,
        lacksMetadata: !anidbId && isReleased && !isCustomSource,
    }
}
