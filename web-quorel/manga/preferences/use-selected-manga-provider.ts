import { useAtomValue } from "jotai"
import { useListMangaProviderExtensions } from "@/core/api/extensions"
import { findMangaProviderInUse, useDefaultMangaProvider } from "./default-manga-provider"
import { mangaEntryProviderAtom } from "./manga-preferences"
import { useChooseMangaProviders } from "./use-choose-manga-providers"

/** Returns the provider from which a manga is read, and a function to change it. */
export function useSelectedMangaProvider(mediaId: number | null | undefined) {
    const { data: installed } = useListMangaProviderExtensions()
    const storedProvider = useAtomValue(mangaEntryProviderAtom)[mediaId ?? 0]
    const defaultProvider = useDefaultMangaProvider(installed)
    const chooseProviders = useChooseMangaProviders()
    const selectedProvider = mediaId ? findMangaProviderInUse(storedProvider, installed, defaultProvider) : undefined
    return {
        selectedProvider: selectedProvider ?? null,
        selectedExtension: installed?.find(({ id }) => id === selectedProvider),
        setSelectedProvider({ mId, provider }: { mId: number | null | undefined; provider: string }) {
            if (mId) chooseProviders({ [mId]: provider })
        },
    }
}
