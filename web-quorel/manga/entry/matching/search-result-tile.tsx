import type { MangaSearchResult } from "@/core/records/manga"
import { LoadingOverlay } from "@/ui/feedback/loading-overlay"
import { languageOf } from "@/ui/media/media-text"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"
import { TovImage } from "@/ui/media/tov-image"

interface SearchResultTileProps {
    result: MangaSearchResult
    picture: string | undefined
    isPreviewing: boolean
    onChoose: () => void
}

export function SearchResultTile({ result, picture, isPreviewing, onChoose }: SearchResultTileProps) {
    const title = result.year ? `${result.title} (${result.year})` : result.title
    return (
        <li>
            <button
                type="button"
                title={title ?? undefined}
                onClick={onChoose}
                className="group w-full cursor-pointer space-y-2 rounded-xl text-left focus-ring"
            >
                <span className="relative block aspect-6/8 overflow-hidden rounded-xl picture-edge">
                    <TovImage
                        src={picture}
                        alt=""
                        fill
                        placeholder={shimmerPlaceholder(700, 475)}
                        className="object-cover transition-transform duration-300 motion-safe:group-hover:scale-102"
                    />
                    {isPreviewing && <LoadingOverlay />}
                </span>
                <span lang={languageOf(title)} className="line-clamp-2 font-semibold text-sm">
                    {title}
                </span>
            </button>
        </li>
    )
}
