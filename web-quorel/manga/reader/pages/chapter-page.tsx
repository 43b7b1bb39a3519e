import { RotateCw } from "lucide-react"
import { type CSSProperties, memo, useEffect, useLayoutEffect, useRef } from "react"
import { Button } from "@/ui/feedback/button"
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

/** In the middle of the page, or of its first screen when it is higher than the view. */
const OVERLAY =
    "absolute inset-x-0 top-0 flex h-full max-h-[100cqh] flex-col items-center justify-center gap-4 text-muted text-sm"

/** Until then, what the user has turned to is being drawn. */
const TURNING_TIME = 50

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
        if (!isLoaded || !isNear) return
        // It fails when the page has gone meanwhile.
        const timer = setTimeout(() => image.current?.decode().catch(() => {}), TURNING_TIME)
        return () => clearTimeout(timer)
    }, [isLoaded, isNear])

    return (
        <div
            id={`page-${index}`}
            data-is-loading={isLoading}
            className={cn("relative shrink-0", isLoaded ? "min-h-5" : "min-h-50 bg-gray-950", containerClass)}
            style={describeBox(fitPicture, naturalSize ?? size ?? USUAL_PAGE)}
        >
            {isLoading && (
                <div className={OVERLAY}>
                    <LoadingSpinnerIcon className="mr-0" />
                </div>
            )}
            {hasError && (
                <div className={OVERLAY}>
                    Page {index + 1} didn’t load
                    <Button
                        id="retry-button"
                        intent="gray-outline"
                        size="sm"
                        leftIcon={<RotateCw id="retry-icon" className="size-4" />}
                        onClick={(event) => {
                            // A click on the page turns it.
                            event.stopPropagation()
                            retry()
                        }}
                    >
                        Retry
                    </Button>
                </div>
            )}
            {url && (
                <img
                    ref={image}
                    alt={`Page ${index}`}
                    draggable={false}
                    // Never "low": such a picture would wait for all the others even when the user has jumped to it.
                    fetchPriority={isNear ? "high" : "auto"}
                    className={cn(
                        "block size-full max-w-none",
                        ((isLoading && !mayLoad) || isRetrying || hasError) && "invisible",
                    )}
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
