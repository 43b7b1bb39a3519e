import { cn } from "@/ui/foundation/class-names"

/** Width of a slide in the upcoming episodes carousel. */
export const UPCOMING_EPISODE_CLASS = "md:basis-1/2 lg:basis-1/3 2xl:basis-1/4 3xl:basis-1/5"

/** Invisible placeholder with the height of the carousel, so that the layout doesn't shift when it loads. */
export function UpcomingEpisodesPlaceholder() {
    return (
        <div aria-hidden="true" className="-ml-4 flex">
            <div className={cn("shrink-0 basis-full pb-29.5 pl-4", UPCOMING_EPISODE_CLASS)}>
                <div className="aspect-2/1" />
            </div>
        </div>
    )
}
