import { useAtom } from "jotai"
import { isInstalledProvider, type MangaProviderList } from "./default-manga-provider"
import { type MangaEntryProviders, mangaEntryProviderAtom } from "./manga-preferences"
import { useChooseMangaProviders } from "./use-choose-manga-providers"
import { useReplaceMangaProviders } from "./use-replace-manga-providers"

/** Returns the selected provider of every manga, even if it isn't installed, and functions to change it. */
export function useStoredMangaProviders(installed: MangaProviderList) {
    const [storedProviders, setStoredProviders] = useAtom(mangaEntryProviderAtom)
    const chooseProviders = useChooseMangaProviders()
    const replaceProviders = useReplaceMangaProviders()
    return {
        storedProviders,
        setStoredProvider({ mediaId, providerId }: { mediaId: number | null | undefined; providerId: string }) {
            if (mediaId) chooseProviders({ [mediaId]: providerId })
        },
        /** Resolves to true if all manga now have this provider. */
        async overwriteStoredProvidersWith(providerId: string): Promise<boolean> {
            return isInstalledProvider(installed, providerId) && replaceProviders((id) => id !== providerId, providerId)
        },
        /** Resolves to true if the server saved all of them. */
        overwriteStoredProviders(providers: MangaEntryProviders): Promise<boolean> {
            setStoredProviders(providers)
            return chooseProviders(providers)
        },
    }
}
