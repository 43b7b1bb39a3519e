import { useLayoutEffect, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { TovImage, type TovImageProps } from "@/ui/media/tov-image"

export type FadeInImageProps = Omit<TovImageProps, "src" | "ref"> & {
    src?: string
    /** The look of the loaded picture. */
    loadedClassName?: string
    faster?: boolean
    /** Shows the picture as it comes. */
    disabled?: boolean
}

/** Fades into its positioned container, over a dark placeholder. */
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
    const [isLoaded, setLoaded] = useStatePer(src, disabled)

    // A cached picture may be complete before anyone listens for its load event.
    // biome-ignore lint/correctness/useExhaustiveDependencies: a new address is a new picture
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
