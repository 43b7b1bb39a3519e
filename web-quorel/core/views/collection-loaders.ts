import { replaceEqualDeep } from "@tanstack/react-query"
import { useSetAtom } from "jotai"
import { useEffect, useLayoutEffect } from "react"
import { useGetAnimeCollection } from "../api/anilist"
import { anilistDateToText } from "../api/anilist-dates"
import { useGetLibraryCollection } from "../api/anime-collection"
import { useGetMissingEpisodes } from "../api/anime-entries"
import { usePathname } from "../navigation/router"
import type { AnilistAnimeCollection, AnilistListEntry } from "../records/anilist-collection"
import type { EntryListData } from "../records/list-entry"
import { anilistAnimeMediaListAtom, anilistListDataByMediaIdAtom } from "../state/anilist-anime-collection"
import { libraryCollectionAtom } from "../state/library-collection"
import { missingEpisodesAtom, visibleMissingEpisodes } from "../state/missing-episodes"
import { useServerStatus } from "../state/server-status"
import { useRetryOnNextPage } from "./use-retry-on-next-page"

/** Keeps the shared state of the user's anime lists up to date. */
export function useAnilistCollectionLoader(): void {
    const { data: collection } = useRetryOnNextPage(useGetAnimeCollection())
    const setMediaList = useSetAtom(anilistAnimeMediaListAtom)
    const setListData = useSetAtom(anilistListDataByMediaIdAtom)

    useEffect(() => {
        if (collection === undefined) return
        const entries = getEntries(collection)
        setMediaList(entries.flatMap(({ media }) => media ?? []))
        const listData = Object.fromEntries(
            entries.flatMap((entry) => (entry.media?.id ? [[entry.media.id, toListData(entry)]] : [])),
        )
        // Keep the objects of unchanged entries, so that `useAnilistListData` only re-renders components whose entry
        // has changed.
        setListData((previous) => replaceEqualDeep(previous, listData))
    }, [collection, setMediaList, setListData])
}

function getEntries(collection: AnilistAnimeCollection | null): AnilistListEntry[] {
    const lists = collection?.MediaListCollection?.lists ?? []
    return lists.flatMap((list) => list?.entries ?? []).filter((entry) => entry !== null)
}

function toListData({ status, progress, score, repeat, startedAt, completedAt }: AnilistListEntry): EntryListData {
    return {
        status,
        progress: progress ?? 0,
        score: score ?? 0,
        repeat: repeat ?? 0,
        startedAt: anilistDateToText(startedAt),
        completedAt: anilistDateToText(completedAt),
    }
}

/** Keeps the shared copy of the anime library up to date. */
export function useLibraryCollectionLoader(): void {
    const { data: collection, isSuccess } = useRetryOnNextPage(useGetLibraryCollection())
    const setLibraryCollection = useSetAtom(libraryCollectionAtom)

    // Use a layout effect, so that this runs before the effects of the library screen, which add streamed anime to the
    // collection.
    useLayoutEffect(() => {
        if (isSuccess) setLibraryCollection(collection ?? undefined)
    }, [collection, isSuccess, setLibraryCollection])
}

/** Keeps the shared list of missing episodes up to date. The schedule page requests the episodes itself. */
export function useMissingEpisodesLoader(): void {
    const { data } = useGetMissingEpisodes({ enabled: usePathname() !== "/schedule" })
    const setMissingEpisodes = useSetAtom(missingEpisodesAtom)
    const enableAdultContent = useServerStatus()?.settings?.anilist?.enableAdultContent
    const episodes = data?.episodes

    useEffect(() => {
        setMissingEpisodes(visibleMissingEpisodes(episodes, enableAdultContent))
    }, [episodes, enableAdultContent, setMissingEpisodes])
}
