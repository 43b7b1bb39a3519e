import { useAtomValue } from "jotai"
import { useMemo } from "react"
import type { Extension } from "@/core/records/extension"
import type { MangaProviderList } from "./default-manga-provider"
import { type MangaEntryFilters, type MangaEntryProviders, mangaEntryFiltersAtom } from "./manga-preferences"
import type { ActiveMangaFilters } from "./manga-unread-chapter-count"

/** Returns each manga's filter for its current provider, if the provider supports filters. */
export function pickStoredMangaFilters(
    filters: MangaEntryFilters,
    providers: MangaEntryProviders,
    installed: MangaProviderList,
): ActiveMangaFilters {
    const narrowable = new Set(installed?.filter(offersMangaFilters).map(({ id }) => id))
    const picked: ActiveMangaFilters = {}
    for (const [key, filter] of Object.entries(filters)) {
        const [mediaId = "", provider] = key.split("$")
        if (provider && provider === providers[mediaId] && narrowable.has(provider)) picked[mediaId] = filter
    }
    return picked
}

export function offersMangaFilters(extension: Extension | null | undefined): boolean {
    return !!extension?.settings?.supportsMultiScanlator || !!extension?.settings?.supportsMultiLanguage
}

export function useStoredMangaFilters(installed: MangaProviderList, providers: MangaEntryProviders) {
    const filters = useAtomValue(mangaEntryFiltersAtom)
    return useMemo(() => pickStoredMangaFilters(filters, providers, installed), [filters, providers, installed])
}
