import { useLayoutEffect, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { TovImage, type TovImageProps } from "@/ui/media/tov-image"

export type FadeInImageProps = Omit<TovImageProps, "src" | "ref"> & {
    src?: string
    loadedClassName?: string
    faster?: boolean
    /** Whether to show the image while it loads, without fading in. */
    disabled?: boolean
}

/** An image that fades in over a dark placeholder. Its container must be positioned. */
export function FadeInImage({
    src,
    className,
    loadedClassName = "scale-100 opacity-100",
    faster = false,
    disabled = false,
    onLoad,
    ...rest
}: FadeInImageProps) {
    const picture = useRef<HTMLImageElement>(null)
    const [isLoaded, setLoaded] = useResettingState(src, disabled)

    // A cached image may have loaded before the `onLoad` handler was attached.
    // biome-ignore lint/correctness/useExhaustiveDependencies: a new URL means a new image
    useLayoutEffect(() => {
        if (picture.current?.complete && picture.current.naturalWidth > 0) setLoaded(true)
    }, [src])

    return (
        <>
            <div
                aria-hidden="true"
                className={cn(
                    "absolute inset-0 z-0 bg-linear-to-br from-gray-800/80 to-gray-700/70 transition-opacity duration-300 ease-out motion-reduce:transition-none",
                    isLoaded && "opacity-0",
                )}
            />
            <TovImage
                {...rest}
                ref={picture}
                src={src}
                className={cn(
                    className,
                    "transition-[opacity,scale] ease-out motion-reduce:transition-none",
                    faster ? "duration-200" : "duration-400",
                    isLoaded ? loadedClassName : "scale-97 opacity-0",
                )}
                onLoad={(event) => {
                    setLoaded(true)
                    onLoad?.(event)
                }}
            />
        </>
    )
}
