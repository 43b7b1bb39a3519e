import { useStore } from "jotai"
import { mangaEntryProviderAtom } from "./manga-preferences"
import { useChooseMangaProviders } from "./use-choose-manga-providers"

/**
 * Returns a function that replaces all selected providers for which `isMeant` returns true. The function resolves to
 * true if the server saved all changes.
 */
export function useReplaceMangaProviders() {
    const store = useStore()
    const chooseProviders = useChooseMangaProviders()
    return (isMeant: (provider: string) => boolean, replacement: string): Promise<boolean> => {
        const replaced = Object.entries(store.get(mangaEntryProviderAtom)).filter(([, provider]) => isMeant(provider))
        return chooseProviders(Object.fromEntries(replaced.map(([mediaId]) => [mediaId, replacement])))
    }
}
