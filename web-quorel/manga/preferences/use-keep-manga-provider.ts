import { useAtomValue, useStore } from "jotai"
import { useEffect } from "react"
import { LOCAL_MANGA_PROVIDER } from "./default-manga-provider"
import { mangaEntryProviderAtom, mangaPreferencesSyncedAtom } from "./manga-preferences"
import { isChoiceUnderWay } from "./patch-manga-preference"
import { useChooseMangaProviders } from "./use-choose-manga-providers"

/**
 * A manga without a choice keeps the provider from which it is read first. The local one is kept only where it has
 * chapters: it may be the default just because the server is still loading the others.
 *
 * The function that it returns keeps it also in place of one that is gone, and answers false when the server refuses.
 */
export function useKeepMangaProvider(mediaId: number, provider: string | null | undefined, hasChapters: boolean) {
    const store = useStore()
    const chooseProviders = useChooseMangaProviders()
    // A choice made on another device is known only then.
    const isSynced = useAtomValue(mangaPreferencesSyncedAtom)
    const kept = isSynced && (provider !== LOCAL_MANGA_PROVIDER || hasChapters) ? provider : undefined
    useEffect(() => {
        if (mediaId && kept && !store.get(mangaEntryProviderAtom)[mediaId]) chooseProviders({ [mediaId]: kept })
    }, [mediaId, kept, store, chooseProviders])

    return async () => {
        const isSaved = store.get(mangaEntryProviderAtom)[mediaId] === kept && !isChoiceUnderWay(mediaId)
        return !kept || isSaved || chooseProviders({ [mediaId]: kept })
    }
}
