import type { ServerQuery } from "@/core/api/server-query"
import type { CustomSourceListResult } from "@/core/records/custom-source"
import type { MangaMedia } from "@/core/records/manga"
import { MediaCardLazyGrid } from "@/entry/cards/media-card-lazy-grid"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { PageBar } from "@/ui/data-grid/page-bar"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { RequestContent } from "@/ui/feedback/request-content"
import { Select } from "@/ui/fields/select"
import type { CustomSourcesParams } from "./custom-sources-params"

const PAGE_SIZES = [20, 50, 100].map((size) => ({ value: String(size), label: `${size} per page` }))

interface CustomSourceResultsProps {
    sourceName: string
    request: ServerQuery<CustomSourceListResult<MangaMedia>>
    params: CustomSourcesParams
    /** Applies the changes, and returns to the first page unless the changes include `page`. */
    onParamsChange: (changes: Partial<CustomSourcesParams>) => void
}

export function CustomSourceResults({ sourceName, request, ...rest }: CustomSourceResultsProps) {
    return (
        <RequestContent
            request={request}
            placeholder={request.isLoading ? <LoadingSpinner /> : <Results result={null} {...rest} />}
            title="Failed to load content"
            explanation={`Error loading content from ${sourceName}`}
        >
            {(result) => <Results result={result} {...rest} />}
        </RequestContent>
    )
}

interface ResultsProps extends Pick<CustomSourceResultsProps, "params" | "onParamsChange"> {
    result: CustomSourceListResult<MangaMedia> | null
}

function Results({ result, params: { type, page, perPage }, onParamsChange }: ResultsProps) {
    const media = result?.media ?? []
    if (media.length === 0) {
        return <LuffyError title="No results found">No {type} found for your search criteria</LuffyError>
    }

    const total = result?.totalPages || 1
    return (
        <div className="space-y-6">
            <div className="flex flex-wrap items-center gap-4 text-muted text-sm tabular-nums">
                <p>{`${media.length} result${media.length === 1 ? "" : "s"}`}</p>
                <Select
                    aria-label="Results per page"
                    size="sm"
                    options={PAGE_SIZES}
                    value={String(perPage)}
                    onValueChange={(size) => onParamsChange({ perPage: Number(size) })}
                    fieldClass="ml-auto w-36"
                />
                {total > 1 && <p>{`Page ${page} of ${total}`}</p>}
            </div>
            <MediaCardLazyGrid itemCount={media.length}>
                {media.map((each) => (
                    <MediaEntryCard key={each.id} media={each} type={type} showLibraryBadge />
                ))}
            </MediaCardLazyGrid>
            {total > 1 && (
                <PageBar
                    className="justify-center"
                    page={page}
                    pageCount={total}
                    onChange={(next) => {
                        onParamsChange({ page: next })
                        // A cached page renders immediately, so the browser would stay at the end of the list.
                        window.scrollTo({ top: 0, behavior: "instant" })
                    }}
                />
            )}
        </div>
    )
}
