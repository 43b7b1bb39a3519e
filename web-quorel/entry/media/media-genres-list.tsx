/*
 * Renders genres as a wrapping row of badges, each inside a search link unless the server status
 * says the app is offline.
 */
import type { EntryType } from "@/core/records/list-entry"
import { useServerStatus } from "@/core/state/server-status"
import { Badge } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"
import { AppLink } from "@/ui/navigation/app-link"

export interface MediaGenresListProps {
    genres?: string[] | null
    type?: EntryType
    className?: string
}

/** The genres of an anime or manga. Except while offline, each one links to a search for that genre. */
export function MediaGenresList({ genres, type = "anime", className }: MediaGenresListProps) {
    // A status that hasn't loaded counts as online. The hook runs before the early return below,
    // as React needs the same hooks on every render.
    const isOffline = useServerStatus()?.isOffline === true
    if (!genres) return null

    // The attribute's name differs by mode, and JSX can't take a computed name directly, so it is
    // spread from an object.
    const marker = isOffline ? "data-media-entry-genres-list-container" : "data-media-entry-genres-list"
    return (
        <div
            {...{ [marker]: true }}
            className={cn("flex flex-wrap items-center justify-center lg:justify-start", className)}
        >
            {genres.map((genre) =>
                isOffline ? (
                    <GenreBadge key={genre} genre={genre} />
                ) : (
                    <AppLink key={genre} href={genreSearchAddress(genre, type)} className="rounded-full focus-ring">
                        <GenreBadge genre={genre} />
                    </AppLink>
                ),
            )}
        </div>
    )
}

function GenreBadge({ genre }: { genre: string }) {
    return (
        <Badge
            data-media-entry-genres-list-item
            intent="unstyled"
            size="lg"
            className="border-transparent px-2.5 text-muted-highlight transition-colors hover:text-white"
        >
            {genre}
        </Badge>
    )
}

/**
 * Results are sorted by trend, and only manga adds a format: "Action" gives
 * "/search?genre=Action&sorting=TRENDING_DESC&format=MANGA" for manga, and the same without the
 * last part for anime.
 */
function genreSearchAddress(genre: string, type: EntryType): string {
    return `/search?genre=${genre}&sorting=TRENDING_DESC${type === "manga" ? "&format=MANGA" : ""}`
}
