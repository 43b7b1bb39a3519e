import { cn } from "@/ui/foundation/class-names"

/** The width of an episode among the upcoming ones. */
export const UPCOMING_EPISODE_CLASS = "md:basis-1/2 lg:basis-1/3 2xl:basis-1/4 3xl:basis-1/5"

/** Nothing to see, but as high as the carousel that comes, which then pushes nothing away. */
export function UpcomingEpisodesSpace() {
    return (
        <div aria-hidden="true" className="-ml-4 flex">
            <div className={cn("shrink-0 basis-full pb-29.5 pl-4", UPCOMING_EPISODE_CLASS)}>
                <div className="aspect-2/1" />
            </div>
        </div>
    )
}
