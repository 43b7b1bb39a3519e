import { useSetAtom } from "jotai"
import { useCallback } from "react"
import { type MangaEntryProviders, mangaEntryProviderAtom } from "./manga-preferences"
import { patchMangaPreference } from "./patch-manga-preference"

/**
 * Returns a function that saves providers for the given manga, on this device and on the server. The function resolves
 * to true if the server saved all of them.
 */
export function useChooseMangaProviders() {
    const setProviders = useSetAtom(mangaEntryProviderAtom)
    return useCallback(
        async (choices: MangaEntryProviders): Promise<boolean> => {
            setProviders((providers) => ({ ...providers, ...choices }))
            const writes = Object.entries(choices).map(([mediaId, provider]) =>
                patchMangaPreference(mediaId, { provider }),
            )
            return (await Promise.all(writes)).every(Boolean)
        },
        [setProviders],
    )
}
