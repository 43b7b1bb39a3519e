import { HardDrive } from "lucide-react"
import type { LibraryCollectionEntry } from "@/core/records/library-collection"
import { languageOf } from "@/ui/media/media-text"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"
import { TovImage } from "@/ui/media/tov-image"

interface PlaylistAnimePickerCardProps {
    entry: LibraryCollectionEntry
    /** How many of the anime's episodes are selected. */
    episodeCount: number
    onClick: () => void
}

export function PlaylistAnimePickerCard({ entry, episodeCount, onClick }: PlaylistAnimePickerCardProps) {
    const { title: titles, coverImage, bannerImage } = entry.media ?? {}
    const title = titles?.userPreferred || titles?.romaji
    return (
        <button
            type="button"
            onClick={onClick}
            className="group picture-edge relative aspect-square cursor-pointer overflow-hidden rounded-xl bg-subtle text-left focus-ring"
        >
            <TovImage
                src={coverImage?.large || bannerImage || ""}
                alt=""
                fill
                placeholder={shimmerPlaceholder(700, 475)}
                className="object-cover object-center transition-transform duration-300 ease-settle motion-safe:group-hover:scale-105"
            />
            <span className="absolute inset-x-0 bottom-0 bg-linear-to-t from-black/90 to-transparent px-3 pt-10 pb-2.5">
                <span lang={languageOf(title)} className="line-clamp-2 font-semibold text-sm text-white">
                    {title}
                </span>
            </span>
            {entry.libraryData && (
                <span
                    title="In the library"
                    className="absolute top-0 left-0 flex size-8 items-center justify-center rounded-br-lg bg-amber-700 text-white"
                >
                    <HardDrive role="img" aria-label="In the library" className="size-4" />
                </span>
            )}
            {episodeCount > 0 && (
                <span
                    title="Chosen episodes"
                    className="absolute top-2 right-2 flex h-6 min-w-6 items-center justify-center rounded-full bg-brand-500 px-1.5 font-semibold text-white text-xs tabular-nums"
                >
                    {episodeCount}
                </span>
            )}
        </button>
    )
}
