import { useAtom, useStore } from "jotai"
import { useCallback, useLayoutEffect } from "react"
import { isInstalledProvider, type MangaProviderList, useStorableDefaultMangaProvider } from "./default-manga-provider"
import { type MangaEntryProviders, mangaEntryProviderAtom } from "./manga-preferences"
import { useChooseMangaProviders } from "./use-choose-manga-providers"

/** Every manga's provider. One that is no longer installed gives way to the default one. */
export function useStoredMangaProviders(installed: MangaProviderList) {
    const [storedProviders, setStoredProviders] = useAtom(mangaEntryProviderAtom)
    const store = useStore()
    const chooseProviders = useChooseMangaProviders()
    const defaultProvider = useStorableDefaultMangaProvider(installed)

    const replaceProviders = useCallback(
        async (isReplaced: (provider: string) => boolean, replacement: string): Promise<boolean> => {
            // Read anew: another screen's hook may have replaced them in the same moment.
            const replaced = Object.entries(store.get(mangaEntryProviderAtom)).filter(([, provider]) =>
                isReplaced(provider),
            )
            if (replaced.length === 0) return true
            return chooseProviders(Object.fromEntries(replaced.map(([mediaId]) => [mediaId, replacement])))
        },
        [store, chooseProviders],
    )

    // biome-ignore lint/correctness/useExhaustiveDependencies: the stored providers are read from the store
    useLayoutEffect(() => {
        if (defaultProvider) replaceProviders((id) => !isInstalledProvider(installed, id), defaultProvider)
    }, [storedProviders, installed, defaultProvider, replaceProviders])

    return {
        storedProviders,
        setStoredProvider({ mediaId, providerId }: { mediaId: number | null | undefined; providerId: string }) {
            if (mediaId) chooseProviders({ [mediaId]: providerId })
        },
        /** Answers whether all manga have the provider now. */
        async overwriteStoredProvidersWith(providerId: string): Promise<boolean> {
            return isInstalledProvider(installed, providerId) && replaceProviders((id) => id !== providerId, providerId)
        },
        /** Answers whether the server has taken all of them. */
        overwriteStoredProviders(providers: MangaEntryProviders): Promise<boolean> {
            setStoredProviders(providers)
            return chooseProviders(providers)
        },
    }
}
