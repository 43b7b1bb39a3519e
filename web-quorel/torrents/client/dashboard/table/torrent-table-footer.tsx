import { PageBar } from "@/ui/data-grid/page-bar"
import { Select } from "@/ui/fields/select"
import type { Pages } from "./use-pages"

const SIZES = [20, 50, 100, 200].map((size) => ({ value: String(size), label: `${size} per page` }))

export function TorrentTableFooter({ pages }: { pages: Omit<Pages, "items"> }) {
    const { page, setPage, count, size, setSize, total } = pages
    if (count <= 1) return null
    return (
        <footer className="flex flex-wrap items-center justify-between gap-x-6 gap-y-3 border-t p-3">
            <div className="flex items-center gap-3">
                <Select
                    aria-label="Page size"
                    size="sm"
                    options={SIZES}
                    value={String(size)}
                    onValueChange={(value) => setSize(Number(value))}
                />
                <p className="whitespace-nowrap text-muted text-sm tabular-nums">
                    Showing {(page - 1) * size + 1}–{Math.min(page * size, total)} of {total}
                </p>
            </div>
            <PageBar page={page} pageCount={count} onChange={setPage} />
        </footer>
    )
}
