import { useMemo } from "react"
import { useListMangaProviderExtensions } from "@/core/api/extensions"
import { useGetMangaEntryChapters } from "@/core/api/manga-chapters"
import { listOptionsByName } from "@/ui/fields/select-option"
import { useSaveMangaProvider } from "../../preferences/use-save-manga-provider"
import { useSelectedMangaFilters } from "../../preferences/use-selected-manga-filters"
import { useSelectedMangaProvider } from "../../preferences/use-selected-manga-provider"
import { filterChapters, listLanguageOptions, listScanlatorOptions } from "./chapter-filters"

/** Returns a manga's filtered chapters from its selected source, and the available filter options. */
export function useMangaEntryChapterData(mediaId: string) {
    const id = Number(mediaId)
    const providerRequest = useListMangaProviderExtensions()
    const { data: providerExtensions } = providerRequest
    const { selectedExtension, selectedProvider, setSelectedProvider } = useSelectedMangaProvider(id)
    // Request chapters from the stored source even before the list of sources has loaded.
    const provider = providerExtensions === undefined ? selectedProvider : selectedExtension?.id
    const chapterRequest = useGetMangaEntryChapters({ mediaId: id, provider })
    const { data: loaded } = chapterRequest
    const saveProvider = useSaveMangaProvider(id, selectedExtension?.id, !!loaded?.chapters?.length)
    const { selectedFilters, setSelectedLanguage, setSelectedScanlator } = useSelectedMangaFilters(
        id,
        selectedExtension,
        selectedProvider,
        !chapterRequest.isLoading,
    )

    const providerOptions = useMemo(() => listOptionsByName(providerExtensions ?? []), [providerExtensions])
    const chapters = useMemo(() => {
        const all = loaded?.chapters ?? []
        const chapters = filterChapters(all, selectedExtension, selectedFilters)
        return {
            chapterContainer: loaded ? { ...loaded, chapters } : undefined,
            languageOptions: listLanguageOptions(all, selectedExtension, selectedFilters),
            scanlatorOptions: listScanlatorOptions(all, selectedExtension, selectedFilters),
        }
    }, [loaded, selectedExtension, selectedFilters])

    return {
        providerRequest,
        chapterRequest,
        selectedExtension,
        providerOptions,
        selectedProvider,
        setSelectedProvider,
        saveProvider,
        selectedFilters,
        setSelectedLanguage,
        setSelectedScanlator,
        ...chapters,
    }
}

export type MangaEntryChapterData = ReturnType<typeof useMangaEntryChapterData>
