import { cn } from "@/ui/foundation/class-names"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { TovImage, type TovImageProps } from "@/ui/media/tov-image"

/** Pictures that were shown before come back at once: cards leave and enter the page as the user scrolls. */
const shownPictures = new Set<string>()

export type MediaCardFadeImageProps = Omit<TovImageProps, "src"> & {
    src: string
    /** The look of the loaded picture. */
    loadedClassName?: string
    faster?: boolean
}

/** Fades into its positioned container, over a dark placeholder. */
export function MediaCardFadeImage({
    src,
    className,
    loadedClassName = "scale-100 opacity-100",
    faster = false,
    onLoad,
    ...rest
}: MediaCardFadeImageProps) {
    const [isLoaded, setLoaded] = useStatePer(src, shownPictures.has(src))
    return (
        <>
            <div
                aria-hidden="true"
                className={cn(
                    "absolute inset-0 bg-linear-to-br from-gray-800 to-gray-700/70 transition-opacity duration-300 ease-out motion-reduce:transition-none",
                    isLoaded && "opacity-0",
                )}
            />
            <TovImage
                {...rest}
                src={src}
                fill
                className={cn(
                    "object-cover object-center transition-[opacity,scale] ease-out motion-reduce:transition-none",
                    faster ? "duration-200" : "duration-400 group-hover/media-entry-card:duration-200",
                    className,
                    isLoaded ? loadedClassName : faster ? "opacity-10" : "scale-95 opacity-0",
                )}
                onLoad={(event) => {
                    shownPictures.add(src)
                    setLoaded(true)
                    onLoad?.(event)
                }}
            />
        </>
    )
}
