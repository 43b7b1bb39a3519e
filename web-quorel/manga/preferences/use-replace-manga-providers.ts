import { useStore } from "jotai"
import { mangaEntryProviderAtom } from "./manga-preferences"
import { useChooseMangaProviders } from "./use-choose-manga-providers"

/** Gives every manga with one of the meant providers another. Answers whether the server has taken all of them. */
export function useReplaceMangaProviders() {
    const store = useStore()
    const chooseProviders = useChooseMangaProviders()
    return (isMeant: (provider: string) => boolean, replacement: string): Promise<boolean> => {
        const replaced = Object.entries(store.get(mangaEntryProviderAtom)).filter(([, provider]) => isMeant(provider))
        return chooseProviders(Object.fromEntries(replaced.map(([mediaId]) => [mediaId, replacement])))
    }
}
