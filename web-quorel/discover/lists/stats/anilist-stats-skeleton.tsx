/*
 * Stands in for the statistics with four small blocks above two tall ones. The root carries the
 * same `data-anilist-stats` attribute as the loaded view, so a selector on it matches both;
 * `aria-busy` tells them apart.
 */
import { Skeleton } from "@/ui/feedback/skeleton"

export function AnilistStatsSkeleton() {
    return (
        <div data-anilist-stats aria-busy="true" className="space-y-4">
            <div className="grid grid-cols-2 gap-4 md:grid-cols-4">
                <Skeleton className="h-24 rounded-xl" />
                <Skeleton className="h-24 rounded-xl" />
                <Skeleton className="h-24 rounded-xl" />
                <Skeleton className="h-24 rounded-xl" />
            </div>
            <div className="grid gap-4 lg:grid-cols-2">
                <Skeleton className="h-72 rounded-xl" />
                <Skeleton className="h-72 rounded-xl" />
            </div>
        </div>
    )
}
