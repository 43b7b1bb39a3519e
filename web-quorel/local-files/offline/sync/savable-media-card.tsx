import { Check, CloudCheck } from "lucide-react"
import { memo } from "react"
import type { MangaMedia } from "@/core/records/manga"
import { cn } from "@/ui/foundation/class-names"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"
import { TovImage } from "@/ui/media/tov-image"

const PLACEHOLDER = shimmerPlaceholder(700, 475)

interface SavableMediaCardProps {
    media: MangaMedia
    mediaId: number
    isSaved: boolean
    isSelected: boolean
    /** Must be the same function on every render, because the card is memoized. */
    onPress: (mediaId: number) => void
}

/** Memoized, because a click changes only one of many cards. */
export const SavableMediaCard = memo(function SavableMediaCard(props: SavableMediaCardProps) {
    const { media, mediaId, isSaved, isSelected, onPress } = props
    return (
        <button
            type="button"
            aria-pressed={isSaved ? undefined : isSelected}
            onClick={() => onPress(mediaId)}
            className={cn(
                "group relative isolate aspect-6/8 cursor-pointer overflow-hidden rounded-lg bg-gray-950 text-left picture-edge focus-ring",
                isSelected && "ring-2 ring-brand",
            )}
        >
            <TovImage
                src={media.coverImage?.large || media.bannerImage || ""}
                alt=""
                fill
                objectFit="cover"
                placeholder={PLACEHOLDER}
                className={cn(
                    "transition-opacity",
                    isSelected ? "opacity-100" : isSaved ? "opacity-30" : "opacity-60 group-hover:opacity-80",
                )}
            />
            {isSaved && (
                <span className="absolute inset-0 flex items-center justify-center">
                    <CloudCheck role="img" aria-label="Saved" className="size-10 stroke-[1.5] text-green-300" />
                </span>
            )}
            {isSelected && (
                <span className="absolute top-2 left-2 flex size-6 items-center justify-center rounded-full bg-brand-500 text-white">
                    <Check aria-hidden="true" className="size-4" />
                </span>
            )}
            <span className="absolute inset-x-0 bottom-0 bg-linear-to-t from-black via-black/80 to-transparent px-2 pt-10 pb-2">
                <span className={cn("line-clamp-2 font-semibold text-xs", isSaved ? "text-green-300" : "text-white")}>
                    {media.title?.userPreferred || media.title?.romaji}
                </span>
            </span>
        </button>
    )
})
