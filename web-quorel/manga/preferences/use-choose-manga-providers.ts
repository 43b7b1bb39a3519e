import { useSetAtom } from "jotai"
import { useCallback } from "react"
import { type MangaEntryProviders, mangaEntryProviderAtom } from "./manga-preferences"
import { patchMangaPreference } from "./patch-manga-preference"

/** Keeps the given manga's providers on the device and on the server; the others stay as they are. */
export function useChooseMangaProviders() {
    const setProviders = useSetAtom(mangaEntryProviderAtom)
    return useCallback(
        (choices: MangaEntryProviders) => {
            setProviders((providers) => ({ ...providers, ...choices }))
            for (const [mediaId, provider] of Object.entries(choices)) void patchMangaPreference(mediaId, { provider })
        },
        [setProviders],
    )
}
