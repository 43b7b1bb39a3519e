import { isPageScrolling } from "@/core/browser/page-scrolling"
import { cn } from "@/ui/foundation/class-names"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { TovImage, type TovImageProps } from "@/ui/media/tov-image"

/** URLs of images that have already been shown. They don't fade in again when scrolling remounts their cards. */
const shownPictures = new Set<string>()

export type MediaCardFadeImageProps = Omit<TovImageProps, "src"> & {
    src: string
    /** Classes for the image once it has loaded. */
    loadedClassName?: string
    faster?: boolean
}

/** An image that fills its positioned container and fades in over a dark placeholder. */
export function MediaCardFadeImage({
    src,
    className,
    loadedClassName = "opacity-100",
    faster = false,
    onLoad,
    ...rest
}: MediaCardFadeImageProps) {
    const [state, setState] = useResettingState<"loading" | "arriving" | "shown">(
        src,
        shownPictures.has(src) ? "shown" : "loading",
    )
    return (
        <>
            {state !== "shown" && (
                <div aria-hidden="true" className="absolute inset-0 bg-linear-to-br from-gray-800 to-gray-700/70" />
            )}
            <TovImage
                {...rest}
                src={src}
                fill
                className={cn(
                    "object-cover object-center transition-[scale] ease-out motion-reduce:transition-none",
                    faster ? "duration-200" : "duration-400 group-hover/media-entry-card:duration-200",
                    state === "arriving" && "fade-in-0 motion-safe:animate-in",
                    state === "arriving" && !faster && "zoom-in-95",
                    className,
                    state === "loading" ? (faster ? "opacity-10" : "opacity-0") : loadedClassName,
                )}
                onLoad={(event) => {
                    shownPictures.add(src)
                    // Skip the animation during scrolling, because scrolling would stutter if dozens of images faded in
                    // at once.
                    setState(isPageScrolling() ? "shown" : "arriving")
                    onLoad?.(event)
                }}
            />
        </>
    )
}
