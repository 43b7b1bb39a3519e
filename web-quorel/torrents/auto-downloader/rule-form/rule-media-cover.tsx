import type { AnimeMedia } from "@/core/records/anime-media"
import { cn } from "@/ui/foundation/class-names"
import { TovImage } from "@/ui/media/tov-image"

export function RuleMediaCover({ media, className }: { media: AnimeMedia; className: string }) {
    return (
        <span className={cn("relative block shrink-0 overflow-hidden rounded-full", className)}>
            <TovImage src={media.coverImage?.medium ?? undefined} alt="" fill className="object-cover" />
        </span>
    )
}
