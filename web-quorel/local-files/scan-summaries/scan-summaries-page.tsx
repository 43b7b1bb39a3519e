/*
 * Loads the scan summaries and shows one of them, with a field for choosing the scan and another
 * for searching its filenames. The request passes through `RequestContent`, which hands the loaded
 * items to `Summaries`. That component owns the selected ID and the search text, and gives the
 * card the scan and the debounced text.
 */
import { Search } from "lucide-react"
import { useState } from "react"
import { useGetScanSummaries } from "@/core/api/scan-summary"
import type { ScanSummaryItem } from "@/core/records/scan-summary"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
import { Select } from "@/ui/fields/select"
import { TextInput } from "@/ui/fields/text-input"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageHeader } from "@/ui/layout/page-header"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { formatShortDateTime } from "../format-short-date-time"
import { ScanSummaryCard } from "./scan-summary-card"

/**
 * Passed to `useDebounce`, so the field shows typed text at once while the filtering of a large
 * scan waits for a pause.
 */
const SEARCH_DELAY = 300
/** Placeholder for a scan's missing ID or time. */
const NO_ID = "-"

/**
 * A null or empty list gets a note with the same words as the title for a failed request.
 */
export function ScanSummariesPage() {
    return (
        <>
            <CustomLibraryBanner discrete />
            <PageWrapper className="space-y-stack px-gutter pt-4 pb-16">
                <PageHeader title="Scan summaries" description="View the logs of your latest scans" />
                <RequestContent
                    request={useGetScanSummaries()}
                    placeholder={<LoadingSpinner />}
                    title="No scan summaries available"
                    explanation="The server did not send them this time."
                >
                    {(items) =>
                        items?.length ? <Summaries items={items} /> : <EmptyNote>No scan summaries available</EmptyNote>
                    }
                </RequestContent>
            </PageWrapper>
        </>
    )
}

/**
 * `items` must run from oldest to newest, since the last one is preselected and the options are
 * reversed to put it on top. The card is keyed by the scan's ID, so choosing another scan discards
 * its expanded groups and files, whereas the search text lives here and is kept.
 */
function Summaries({ items }: { items: ScanSummaryItem[] }) {
    // Select the latest scan whenever the list changes.
    const [id, setId] = useResettingState(items, items.at(-1)?.scanSummary?.id || NO_ID)
    const [search, setSearch] = useState("")
    const settledSearch = useDebounce(search, SEARCH_DELAY)

    // With the placeholder as the ID, normally no item is found, and `{}` lets the destructuring
    // succeed. The search field and the card are then left out.
    const { createdAt, scanSummary } = items.find((item) => item.scanSummary?.id === id) ?? {}
    // A scan without a time stays in the options, labelled "-", but its content isn't shown.
    const summary = createdAt ? scanSummary : undefined
    return (
        <>
            <div className="flex flex-col gap-2 lg:flex-row">
                <Select
                    name="Scan"
                    value={id}
                    onValueChange={setId}
                    options={items
                        .filter((item) => item.scanSummary)
                        .map((item) => ({
                            value: item.scanSummary?.id || NO_ID,
                            label: item.createdAt ? formatShortDateTime(item.createdAt) : NO_ID,
                        }))
                        .reverse()}
                    fieldClass="lg:w-70 lg:shrink-0"
                />
                {summary && (
                    <TextInput
                        aria-label="Search filenames"
                        placeholder="Search filenames..."
                        leftIcon={<Search />}
                        value={search}
                        onValueChange={setSearch}
                    />
                )}
            </div>
            {summary && <ScanSummaryCard key={id} summary={summary} search={settledSearch} />}
        </>
    )
}
