import { replaceEqualDeep } from "@tanstack/react-query"
import { atom, useAtomValue } from "jotai"
import { selectAtom } from "jotai/utils"
import { getEntryAddress, getOfflineEntryAddress } from "@/core/navigation/entry-address"
import type { EntryLibraryData } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryListData, EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import { anilistListDataByMediaIdAtom } from "@/core/state/anilist-anime-collection"
import { atomPerMedia } from "@/core/state/atom-per-media"
import { libraryCollectionEntryAtomFamily } from "@/core/state/library-collection"
import { mangaCollectionAtom, mangaCollectionEntryAtom } from "@/core/state/manga-collection"
import { hasMissingEpisodesAtom } from "@/core/state/missing-episodes"
import { serverStatusAtom } from "@/core/state/server-status"

/** Data that a card reads from atoms. */
interface HeldRecords {
    isOffline: boolean
    blurAdultContent: boolean
    isInCollection: boolean
    /** True once the user's lists have loaded. Only then does missing list data mean that the media is on no list. */
    areListsLoaded: boolean
    collectionListData?: EntryListData | null
    anilistListData?: EntryListData | null
    libraryData?: EntryLibraryData | null
    hasMissingEpisodes: boolean
}

/** Data that the caller passes to a card. Takes precedence over `HeldRecords`. */
export interface GivenRecords {
    media: AnimeMedia | MangaMedia
    type: EntryType
    listData?: EntryListData | null
    libraryData?: EntryLibraryData | null
    showLibraryBadge?: boolean
}

const cardSettingsAtom = atom((get) => {
    const status = get(serverStatusAtom)
    return {
        isOffline: status?.isOffline === true,
        blurAdultContent: status?.settings?.anilist?.blurAdultContent === true,
    }
})

const heldRecordsAtoms = {
    anime: atomPerMedia((get, mediaId): HeldRecords => {
        const entry = get(libraryCollectionEntryAtomFamily(mediaId))
        const lists = get(anilistListDataByMediaIdAtom)
        return {
            ...get(cardSettingsAtom),
            isInCollection: !!entry,
            areListsLoaded: !!lists,
            collectionListData: entry?.listData,
            anilistListData: lists?.[mediaId],
            libraryData: entry?.libraryData,
            hasMissingEpisodes: get(hasMissingEpisodesAtom(mediaId)),
        }
    }),
    manga: atomPerMedia((get, mediaId): HeldRecords => {
        const entry = get(mangaCollectionEntryAtom(mediaId))
        return {
            ...get(cardSettingsAtom),
            isInCollection: !!entry,
            areListsLoaded: get(mangaCollectionAtom) !== undefined,
            collectionListData: entry?.listData,
            hasMissingEpisodes: false,
        }
    }),
}

const keepEqual = (records: HeldRecords, previous?: HeldRecords) => replaceEqualDeep(previous, records)

export type MediaEntryCardValues = ReturnType<typeof getMediaEntryCardValues>

/** Combines `given` with `HeldRecords`. Reads all atoms in one subscription, because a grid can contain many cards. */
export function useMediaEntryCardValues(given: GivenRecords): MediaEntryCardValues {
    const heldRecordsAtom = heldRecordsAtoms[given.type](given.media.id ?? 0)
    return getMediaEntryCardValues(given, useAtomValue(selectAtom(heldRecordsAtom, keepEqual)))
}

function getMediaEntryCardValues({ media, type, showLibraryBadge = false, ...given }: GivenRecords, held: HeldRecords) {
    const isAnime = type === "anime"
    const { chapters }: MangaMedia = media
    const ownListData = given.listData ?? undefined
    const anilistListData = ownListData ? undefined : held.anilistListData
    const listData =
        ownListData ?? anilistListData ?? held.collectionListData ?? (held.areListsLoaded ? null : undefined)
    const libraryData = isAnime ? (given.libraryData ?? held.libraryData ?? undefined) : undefined
    const isOnUsersLists = held.isInCollection || !!anilistListData

    return {
        /** Null if the media is on none of the user's lists. Undefined while that is unknown. */
        listData,
        libraryData,
        link: held.isOffline ? getOfflineEntryAddress(type, media.id) : getEntryAddress(type, media.id),
        isOffline: held.isOffline,
        blurAdultContent: held.blurAdultContent,
        progressTotal: isAnime ? media.episodes : chapters,
        showProgressBar:
            isAnime && listData?.progress ? !!media.episodes : !!chapters && listData?.status !== "COMPLETED",
        showLibraryBadge: showLibraryBadge && !!libraryData,
        hasMissingEpisodes: !!libraryData && held.hasMissingEpisodes,
        warmEntryOnViewport: isOnUsersLists,
        bypassEntryPreloadBudget: isOnUsersLists || !!ownListData,
        year: media.seasonYear || media.startDate?.year || undefined,
    }
}
