import { useState } from "react"
import {
    useGetMangaMapping,
    useMangaManualMapping,
    useMangaManualSearch,
    usePreviewMangaMapping,
    useRemoveMangaMapping,
} from "@/core/api/manga-chapters"
import { toast } from "@/core/browser/toast"
import type { MangaEntry, MangaMappingPreview, MangaSearchResult } from "@/core/records/manga"
import { ManualMatch } from "@/entry/matching/manual-match"
import { buildFormSchema } from "@/ui/form/form-schema"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { useSelectedMangaProvider } from "../../preferences/use-selected-manga-provider"
import { useChapterPageUrl } from "../../reader/use-chapter-page-url"
import { MappingPreview } from "./mapping-preview"
import { SearchResultTile } from "./search-result-tile"

const SearchForm = buildFormSchema(({ z }) =>
    z.object({ query: z.string("Title is required").min(1, "Title is required") }),
)

/** Lets the user match a manga to a search result from its source. */
export function MangaManualMatchPanel({ entry }: { entry: MangaEntry }) {
    const mediaId = entry.mediaId ?? 0
    const { selectedProvider: provider } = useSelectedMangaProvider(mediaId)
    const { data: mapping, isLoading } = useGetMangaMapping({ provider, mediaId })
    const { mutate: search, data: results, isPending: isSearching, reset } = useMangaManualSearch(mediaId, provider)
    const { mutate: preview, isPending: isPreviewing, variables: previewed } = usePreviewMangaMapping()
    const { mutate: match, isPending: isMatching } = useMangaManualMapping()
    const { mutate: unmatch, isPending: isUnmatching } = useRemoveMangaMapping()
    const { isReady, getChapterPageUrl } = useChapterPageUrl()
    // The search result in the confirmation dialog. Kept when the dialog closes, because the dialog still shows it
    // while fading out.
    const [candidate, setCandidate] = useState<{ result: MangaSearchResult; preview: MangaMappingPreview }>()

    const confirmation = useConfirmationDialog({
        title: "Manual match",
        description: candidate && <MappingPreview {...candidate} />,
        actionText: "Confirm",
        actionIntent: "success",
        onConfirm: () => {
            const mangaId = candidate?.result.id
            if (provider && mangaId) match({ provider, mediaId, mangaId }, { onSuccess: reset })
        },
    })

    function choose(result: MangaSearchResult): void {
        if (!provider || !result.id || isPreviewing) return
        preview(
            { provider, mangaId: result.id },
            {
                onSuccess: (found) => {
                    if (!found?.chapterCount) {
                        toast.error("No chapters were found for this result")
                        return
                    }
                    setCandidate({ result, preview: found })
                    confirmation.open()
                },
            },
        )
    }

    return (
        <>
            <ManualMatch
                matchedId={mapping?.mangaId}
                isMatchLoading={isLoading}
                isUnmatching={isUnmatching}
                onUnmatch={() => provider && unmatch({ provider, mediaId })}
                schema={SearchForm}
                onSearch={({ query }) => provider && search({ provider, query })}
                isSearching={isSearching}
                isBusy={isPreviewing || isMatching}
                results={
                    <ul className="grid grid-cols-2 gap-4 sm:grid-cols-3 md:grid-cols-5">
                        {results?.map((result) => (
                            <SearchResultTile
                                key={result.id}
                                result={result}
                                picture={
                                    isReady && result.image
                                        ? getChapterPageUrl(result.image, false, result.imageHeaders)
                                        : undefined
                                }
                                isPreviewing={isPreviewing && previewed?.mangaId === result.id}
                                onChoose={() => choose(result)}
                            />
                        ))}
                    </ul>
                }
            />
            <ConfirmationDialog {...confirmation} />
        </>
    )
}
