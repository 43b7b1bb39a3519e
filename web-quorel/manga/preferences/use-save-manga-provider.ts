import { useAtomValue, useStore } from "jotai"
import { useEffect } from "react"
import { LOCAL_MANGA_PROVIDER } from "./default-manga-provider"
import { mangaEntryProviderAtom, mangaPreferencesSyncedAtom } from "./manga-preferences"
import { isPreferencePending } from "./patch-manga-preference"
import { useChooseMangaProviders } from "./use-choose-manga-providers"

/**
 * Saves `provider` for a manga that has no saved provider yet. The local provider isn't saved if it has no chapters,
 * because it may be in use only until the server has loaded the other providers.
 *
 * Returns a function that saves `provider` even if the manga has another one. The function resolves to false if the
 * server can't save the change.
 */
export function useSaveMangaProvider(mediaId: number, provider: string | null | undefined, hasChapters: boolean) {
    const store = useStore()
    const chooseProviders = useChooseMangaProviders()
    // Until this is true, providers that were selected on other devices aren't known.
    const isSynced = useAtomValue(mangaPreferencesSyncedAtom)
    const providerToSave = isSynced && (provider !== LOCAL_MANGA_PROVIDER || hasChapters) ? provider : undefined
    useEffect(() => {
        if (mediaId && providerToSave && !store.get(mangaEntryProviderAtom)[mediaId])
            chooseProviders({ [mediaId]: providerToSave })
    }, [mediaId, providerToSave, store, chooseProviders])

    return async () => {
        const isSaved = store.get(mangaEntryProviderAtom)[mediaId] === providerToSave && !isPreferencePending(mediaId)
        return !providerToSave || isSaved || chooseProviders({ [mediaId]: providerToSave })
    }
}
