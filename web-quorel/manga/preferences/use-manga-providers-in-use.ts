import { useAtomValue } from "jotai"
import { useMemo } from "react"
import { findMangaProviderInUse, type MangaProviderList, useDefaultMangaProvider } from "./default-manga-provider"
import { type MangaEntryProviders, mangaEntryProviderAtom } from "./manga-preferences"

/**
 * Returns the provider in use for each manga with a selected one. It's the default provider if the selected one isn't
 * installed.
 */
export function useMangaProvidersInUse(installed: MangaProviderList): MangaEntryProviders {
    const chosen = useAtomValue(mangaEntryProviderAtom)
    const defaultProvider = useDefaultMangaProvider(installed)
    return useMemo(() => {
        const inUse = Object.entries(chosen).map(([mediaId, provider]) => [
            mediaId,
            findMangaProviderInUse(provider, installed, defaultProvider),
        ])
        return Object.fromEntries(inUse)
    }, [chosen, installed, defaultProvider])
}
