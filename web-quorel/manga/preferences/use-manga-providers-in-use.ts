import { useAtomValue } from "jotai"
import { useMemo } from "react"
import { findMangaProviderInUse, type MangaProviderList, useDefaultMangaProvider } from "./default-manga-provider"
import { type MangaEntryProviders, mangaEntryProviderAtom } from "./manga-preferences"

/**
 * For each manga with a selected provider, returns the provider in use: the selected one, or the default if the
 * selected one isn't installed.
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
