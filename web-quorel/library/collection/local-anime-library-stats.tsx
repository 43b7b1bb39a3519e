/*
 * Shows the totals that the server reports for the library, one cell per figure. The page version
 * only adds padding around the grid.
 */
import { useGetLibraryCollection } from "@/core/api/anime-collection"
import type { LibraryStats } from "@/core/records/library-collection"
import { cn } from "@/ui/foundation/class-names"
import { PageWrapper } from "@/ui/layout/page-wrapper"

/**
 * In display order. Each `name` is also the key by which the value is looked up.
 */
const FIGURES: { name: keyof LibraryStats; label: string }[] = [
    { name: "totalSize", label: "Library" },
    { name: "totalFiles", label: "Files" },
    { name: "totalEntries", label: "Entries" },
    { name: "totalShows", label: "TV Shows" },
    { name: "totalMovies", label: "Movies" },
    { name: "totalSpecials", label: "Specials" },
]

export function LocalAnimeLibraryStats(props: { isCovenaLibrary: boolean }) {
    return (
        <PageWrapper className="px-gutter py-5">
            <LibraryStatistics {...props} />
        </PageWrapper>
    )
}

export function LibraryStatistics({ isCovenaLibrary }: { isCovenaLibrary: boolean }) {
    // Don't refetch, because the home screen has already loaded the collection.
    const stats = useGetLibraryCollection({ refetchOnMount: false }).data?.stats
    // Hide the total size of a Covena host's library, because the server reports the size of the user's own files
    // instead.
    const figures = isCovenaLibrary ? FIGURES.filter(({ name }) => name !== "totalSize") : FIGURES
    // The column counts match the number of figures, 5 without the total size and 6 with it, so
    // that wide screens show a single row. The label comes first in the markup, and
    // `flex-col-reverse` puts the value above it. A missing value appears as a dash, but 0 as 0.
    return (
        <dl
            data-detailed-library-view-stats-container
            className={cn("grid grid-cols-3 gap-6 text-center", isCovenaLibrary ? "lg:grid-cols-5" : "lg:grid-cols-6")}
        >
            {figures.map(({ name, label }) => (
                <div key={name} className="flex flex-col-reverse">
                    <dt className="text-muted-highlight text-sm">{label}</dt>
                    <dd className="font-semibold text-2xl tabular-nums">{stats?.[name] ?? "-"}</dd>
                </div>
            ))}
        </dl>
    )
}
