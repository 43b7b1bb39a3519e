import { RotateCw } from "lucide-react"
import { type CSSProperties, memo, useEffect, useLayoutEffect, useRef } from "react"
import { IconButton } from "@/ui/feedback/button"
import { LoadingSpinnerIcon } from "@/ui/feedback/loading-spinner"
import { cn } from "@/ui/foundation/class-names"
import { type PageSize, USUAL_PAGE } from "./page-size"
import type { FitPicture } from "./picture-box"
import { useChapterPageImageLoader } from "./use-chapter-page-image-loader"

interface ChapterPageProps {
    /** The page's place in the chapter. */
    index: number
    /** None until the address is known. */
    url: string | undefined
    /** Other pages may come first. */
    mayLoad: boolean
    /** Will be seen next: its picture is decoded ahead. */
    isNear: boolean
    /** As the provider tells it. */
    size: PageSize | undefined
    fitPicture: FitPicture
    containerClass?: string
    onFinishedLoading: (index: number) => void
}

/** One page, which loads its picture again when that fails. Everything in it grows with the view's `--page-zoom`. */
export const ChapterPage = memo(function ChapterPage(props: ChapterPageProps) {
    const { index, url, mayLoad, isNear, size, fitPicture, containerClass, onFinishedLoading } = props
    const image = useRef<HTMLImageElement>(null)
    const { isLoaded, isLoading, isRetrying, hasError, naturalSize, retry } = useChapterPageImageLoader(
        image,
        mayLoad,
        url,
    )

    // Before anything is drawn, so that a strip can keep its place while the page takes its size.
    useLayoutEffect(() => {
        if (isLoaded) onFinishedLoading(index)
    }, [isLoaded, index, onFinishedLoading])

    useEffect(() => {
        // It fails when the page has gone meanwhile.
        if (isLoaded && isNear) image.current?.decode().catch(() => {})
    }, [isLoaded, isNear])

    return (
        <div
            id={`page-${index}`}
            data-is-loading={isLoading}
            className={cn("relative shrink-0", isLoaded ? "min-h-5" : "min-h-50", containerClass)}
            style={describeBox(fitPicture, naturalSize ?? size ?? USUAL_PAGE)}
        >
            {isLoading && (
                <LoadingSpinnerIcon className="absolute inset-0 m-auto motion-safe:fade-in motion-safe:animate-[spin_1s_linear_infinite,enter_.5s_.3s_both]" />
            )}
            {hasError && (
                <div className="absolute inset-0 flex flex-col items-center justify-center gap-3 text-muted text-sm">
                    <IconButton
                        id="retry-button"
                        aria-label={`Load page ${index + 1} again`}
                        icon={<RotateCw id="retry-icon" />}
                        intent="gray-outline"
                        rounded
                        onClick={(event) => {
                            event.stopPropagation()
                            retry()
                        }}
                    />
                </div>
            )}
            {url && (
                <img
                    ref={image}
                    alt={`Page ${index}`}
                    draggable={false}
                    decoding="async"
                    fetchPriority={isNear ? "high" : "low"}
                    className={cn("block size-full max-w-none", (isRetrying || hasError) && "invisible")}
                />
            )}
        </div>
    )
})

function describeBox(fitPicture: FitPicture, size: PageSize): CSSProperties {
    const { width, height } = fitPicture(size)
    return {
        width: zoomed(width),
        ...(height ? { height: zoomed(height) } : { aspectRatio: `${size.width} / ${size.height}` }),
    }
}

const zoomed = (length: string) => `calc(${length} * var(--page-zoom))`
