import { useSetAtom } from "jotai"
import { useCallback } from "react"
import { type MangaEntryProviders, mangaEntryProviderAtom } from "./manga-preferences"
import { patchMangaPreference } from "./patch-manga-preference"

/**
 * Keeps the given manga's providers on the device and on the server; the others stay as they are. Answers whether the
 * server has taken all of them.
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
