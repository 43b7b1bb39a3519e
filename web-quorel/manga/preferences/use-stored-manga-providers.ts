import { useAtom } from "jotai"
import { isInstalledProvider, type MangaProviderList } from "./default-manga-provider"
import { type MangaEntryProviders, mangaEntryProviderAtom } from "./manga-preferences"
import { useChooseMangaProviders } from "./use-choose-manga-providers"
import { useReplaceMangaProviders } from "./use-replace-manga-providers"

/** Every manga's provider, as it was chosen, installed or not. */
export function useStoredMangaProviders(installed: MangaProviderList) {
    const [storedProviders, setStoredProviders] = useAtom(mangaEntryProviderAtom)
    const chooseProviders = useChooseMangaProviders()
    const replaceProviders = useReplaceMangaProviders()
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
