/*
 * Draws placeholder blocks for a grid of characters and a grid of cards, so the page has roughly
 * its later shape while it loads. Both sections are shown by default and can be left out
 * separately; without either, only the empty wrapper remains. The kind of page affects the number
 * of blocks and the columns of the character grid.
 */
import { Skeleton } from "@/ui/feedback/skeleton"
import { cn } from "@/ui/foundation/class-names"

export interface MediaEntryDetailsSkeletonProps {
    /**
     * Gives four placeholders per section instead of five, and two character columns on `xl`
     * screens instead of four.
     */
    isMangaPage?: boolean
    showCharacters?: boolean
    showCards?: boolean
    className?: string
}

/** Placeholder for the lower sections of an anime or manga page: characters, and related or recommended media. */
export function MediaEntryDetailsSkeleton({
    isMangaPage = false,
    showCharacters = true,
    showCards = true,
    className,
}: MediaEntryDetailsSkeletonProps) {
    // Both grids use these numbers as keys: 0 to 3 for manga, 0 to 4 otherwise. On `2xl` screens,
    // the characters then fill two rows of two or one row of five.
    const placeholders = Array.from({ length: isMangaPage ? 4 : 5 }, (_, index) => index)
    return (
        <div data-media-entry-details-skeleton className={cn("space-y-8", className)}>
            {showCharacters && (
                <div className="space-y-4">
                    <Skeleton className="h-8 w-40 rounded-lg" />
                    <div
                        className={cn(
                            "grid grid-cols-1 gap-4 md:grid-cols-2 lg:grid-cols-3",
                            isMangaPage ? "xl:grid-cols-2" : "xl:grid-cols-4 2xl:grid-cols-5",
                        )}
                    >
                        {placeholders.map((placeholder) => (
                            <CharacterPlaceholder key={placeholder} />
                        ))}
                    </div>
                </div>
            )}
            {showCards && (
                <div className="space-y-4">
                    <Skeleton className="h-8 w-52 rounded-lg" />
                    <div className="grid grid-cols-2 gap-4 sm:grid-cols-3 lg:grid-cols-4 2xl:grid-cols-5">
                        {placeholders.map((placeholder) => (
                            <Skeleton key={placeholder} className="aspect-7/10 h-auto rounded-md" />
                        ))}
                    </div>
                </div>
            )}
        </div>
    )
}

/**
 * `shrink-0` keeps the square image at full size in a narrow column. The text lines share the
 * remaining width, which their fractions refer to.
 */
function CharacterPlaceholder() {
    return (
        <div className="flex items-center gap-4 pr-12">
            <Skeleton className="size-20 shrink-0 rounded-md" />
            <div className="flex-1 space-y-2">
                <Skeleton className="h-5 w-3/4 rounded-lg" />
                <Skeleton className="h-4 w-1/2 rounded-lg opacity-70" />
                <Skeleton className="h-3 w-1/3 rounded-lg opacity-70" />
            </div>
        </div>
    )
}
