import { useAtom } from "jotai"
import { isInstalledProvider, type MangaProviderList } from "./default-manga-provider"
import { type MangaEntryProviders, mangaEntryProviderAtom } from "./manga-preferences"
import { useChooseMangaProviders } from "./use-choose-manga-providers"
import { useReplaceMangaProviders } from "./use-replace-manga-providers"

/**
 * Returns the selected providers of all manga, including providers that aren't installed, and functions to change the
 * selection.
 */
export function useStoredMangaProviders(installed: MangaProviderList) {
    const [storedProviders, setStoredProviders] = useAtom(mangaEntryProviderAtom)
    const chooseProviders = useChooseMangaProviders()
    const replaceProviders = useReplaceMangaProviders()
    return {
        storedProviders,
        setStoredProvider({ mediaId, providerId }: { mediaId: number | null | undefined; providerId: string }) {
            if (mediaId) chooseProviders({ [mediaId]: providerId })
        },
        /** Resolves to false if the provider isn't installed, or if the server can't save all changes. */
        async overwriteStoredProvidersWith(providerId: string): Promise<boolean> {
            return isInstalledProvider(installed, providerId) && replaceProviders((id) => id !== providerId, providerId)
        },
        /** Resolves to true if the server saved all of the providers. */
        overwriteStoredProviders(providers: MangaEntryProviders): Promise<boolean> {
            setStoredProviders(providers)
            return chooseProviders(providers)
        },
    }
}
