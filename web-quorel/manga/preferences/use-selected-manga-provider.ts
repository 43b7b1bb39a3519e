import { useAtomValue, useStore } from "jotai"
import { useLayoutEffect } from "react"
import { useListMangaProviderExtensions } from "@/core/api/extensions"
import { isInstalledProvider, useStorableDefaultMangaProvider } from "./default-manga-provider"
import { mangaEntryProviderAtom } from "./manga-preferences"
import { useChooseMangaProviders } from "./use-choose-manga-providers"

/** The provider that a manga is read from. Without an installed one, the manga gets the default one. */
export function useSelectedMangaProvider(mediaId: number | null | undefined) {
    const { data: installed } = useListMangaProviderExtensions()
    const storedProvider = useAtomValue(mangaEntryProviderAtom)[mediaId ?? 0]
    const store = useStore()
    const chooseProviders = useChooseMangaProviders()
    const defaultProvider = useStorableDefaultMangaProvider(installed)

    // biome-ignore lint/correctness/useExhaustiveDependencies: the stored provider is read from the store
    useLayoutEffect(() => {
        if (!mediaId || !defaultProvider) return
        // Read anew: another component on the page may have given the manga its provider in the same moment.
        if (isInstalledProvider(installed, store.get(mangaEntryProviderAtom)[mediaId])) return
        chooseProviders({ [mediaId]: defaultProvider })
    }, [mediaId, storedProvider, installed, defaultProvider, store, chooseProviders])

    // The first one stands in, unstored: as a choice, it could overwrite the one made on another device.
    const selectedExtension =
        installed?.find(({ id }) => id === storedProvider) ?? (mediaId ? installed?.[0] : undefined)
    return {
        selectedProvider: selectedExtension?.id ?? storedProvider ?? null,
        selectedExtension,
        setSelectedProvider({ mId, provider }: { mId: number | null | undefined; provider: string }) {
            if (mId) chooseProviders({ [mId]: provider })
        },
    }
}
