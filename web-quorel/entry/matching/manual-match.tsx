import { Search } from "lucide-react"
import type { ReactNode } from "react"
import type { z } from "zod"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { Field } from "@/ui/form/field"
import { Form } from "@/ui/form/form"
import { Separator } from "@/ui/layout/separator"

interface ManualMatchProps<Schema extends z.ZodObject<{ query: z.ZodString }>> {
    /** The provider's ID for the manual match. Missing or "" if there is none. */
    matchedId: string | null | undefined
    isMatchLoading: boolean
    isUnmatching: boolean
    onUnmatch: () => void
    schema: Schema
    onSearch: (values: z.output<Schema>) => void
    isSearching: boolean
    /** True while the preview of a search result is loading, or the match is being saved. */
    isBusy: boolean
    /** Additional fields of the search form. */
    searchOptions?: ReactNode
    results: ReactNode
}

/**
 * Lets the user match an anime or manga with a provider's search result, for cases where the server finds no match or a
 * wrong one.
 */
export function ManualMatch<Schema extends z.ZodObject<{ query: z.ZodString }>>({
    matchedId,
    isMatchLoading,
    isUnmatching,
    onUnmatch,
    schema,
    onSearch,
    isSearching,
    isBusy,
    searchOptions,
    results,
}: ManualMatchProps<Schema>) {
    if (isMatchLoading) return <LoadingSpinner />
    return (
        <div className="min-w-0 space-y-4">
            {matchedId ? (
                <div className="flex flex-wrap items-center justify-between gap-2">
                    <p className="wrap-anywhere min-w-0">
                        Current mapping: <span className="font-medium">{matchedId}</span>
                    </p>
                    <Button size="sm" intent="alert-subtle" loading={isUnmatching} onClick={onUnmatch}>
                        Remove mapping
                    </Button>
                </div>
            ) : (
                <p className="text-muted">No manual match</p>
            )}
            <Separator />
            <Form schema={schema} onSubmit={onSearch}>
                <Field.Text
                    // Focus this field explicitly, because it appears only after the current match has loaded. By then,
                    // the dialog has already focused its "Close" button.
                    autoFocus
                    name="query"
                    aria-label="Title"
                    placeholder="Enter a title..."
                    leftIcon={<Search aria-hidden="true" />}
                />
                {searchOptions}
                <Field.Submit intent="white" loading={isBusy || isSearching}>
                    Search
                </Field.Submit>
            </Form>
            {isSearching ? <LoadingSpinner /> : results}
        </div>
    )
}
