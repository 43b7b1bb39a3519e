import { RotateCw } from "lucide-react"
import { type CSSProperties, memo, useEffect, useLayoutEffect, useRef } from "react"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinnerIcon } from "@/ui/feedback/loading-spinner"
import { cn } from "@/ui/foundation/class-names"
import { type PageSize, USUAL_PAGE } from "./page-size"
import type { FitPicture } from "./picture-box"
import { useChapterPageImageLoader } from "./use-chapter-page-image-loader"

interface ChapterPageProps {
    index: number
    url: string | undefined
    /** False while other pages must load first. */
    mayLoad: boolean
    /** True for the current and adjacent pages. Their images load with high priority and are decoded in advance. */
    isNear: boolean
    /** The size reported by the provider. */
    size: PageSize | undefined
    fitPicture: FitPicture
    containerClass?: string
    onFinishedLoading: (index: number) => void
}

/** Centers a spinner or message in the page, or in its top part if the page is taller than the view. */
const OVERLAY =
    "absolute inset-x-0 top-0 flex h-full max-h-[100cqh] flex-col items-center justify-center gap-4 text-muted text-sm"

/** Delay in ms before images are decoded, so that the page that the user turned to renders first. */
const TURNING_TIME = 50

/** A page that reloads its image if loading fails. Its size scales with the view's `--page-zoom`. */
export const ChapterPage = memo(function ChapterPage(props: ChapterPageProps) {
    const { index, url, mayLoad, isNear, size, fitPicture, containerClass, onFinishedLoading } = props
    const image = useRef<HTMLImageElement>(null)
    const { isLoaded, isLoading, isRetrying, hasError, naturalSize, retry } = useChapterPageImageLoader(
        image,
        mayLoad,
        url,
    )

    // Runs before paint, so that a strip can keep its scroll position when the page gets its final size.
    useLayoutEffect(() => {
        if (isLoaded) onFinishedLoading(index)
    }, [isLoaded, index, onFinishedLoading])

    useEffect(() => {
        if (!isLoaded || !isNear) return
        // Decoding fails if the page has been removed.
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
                            // Otherwise the click would also turn the page or toggle the bar.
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
                    // Never "low". Otherwise, the image would wait for all others, even after the user has jumped to
                    // its page.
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
