import { useAtom, useAtomValue, useStore } from "jotai"
import { useLayoutEffect } from "react"
import type { Extension } from "@/core/records/extension"
import { offersMangaFilters } from "./active-manga-filters"
import {
    getMangaFilterKey,
    type MangaEntryFilter,
    mangaEntryFiltersAtom,
    mangaPreferencesSyncedAtom,
} from "./manga-preferences"
import { patchMangaPreference } from "./patch-manga-preference"

const NO_FILTER: MangaEntryFilter = { scanlators: [], language: "" }

type MediaId = number | null | undefined

/** Returns the filter for a manga's chapters from one provider, and functions to change the filter. */
export function useSelectedMangaFilters(
    mediaId: MediaId,
    extension: Extension | null | undefined,
    provider: string | null | undefined,
    enabled: boolean,
) {
    const store = useStore()
    const [filters, setFilters] = useAtom(mangaEntryFiltersAtom)
    const isSynced = useAtomValue(mangaPreferencesSyncedAtom)
    const key = mediaId && provider ? getMangaFilterKey(mediaId, provider) : undefined
    const hasNoEntry = !!key && !filters[key]

    useLayoutEffect(() => {
        if (!key || !hasNoEntry || !enabled || !isSynced || !offersMangaFilters(extension)) return
        setFilters((stored) => ({ [key]: NO_FILTER, ...stored }))
    }, [key, hasNoEntry, enabled, isSynced, extension, setFilters])

    function changeFilter(mId: MediaId, change: Partial<MangaEntryFilter>): void {
        if (!mId || !key || !provider) return
        const filter = { ...NO_FILTER, ...store.get(mangaEntryFiltersAtom)[key], ...change }
        setFilters((stored) => ({ ...stored, [key]: filter }))
        void patchMangaPreference(mId, { filter: { provider, ...filter } })
    }

    return {
        selectedFilters: (key && filters[key]) || NO_FILTER,
        setSelectedScanlator({ mId, scanlators }: { mId: MediaId; scanlators: string[] }) {
            changeFilter(mId, { scanlators })
        },
        setSelectedLanguage({ mId, language }: { mId: MediaId; language: string }) {
            changeFilter(mId, { language })
        },
    }
}
