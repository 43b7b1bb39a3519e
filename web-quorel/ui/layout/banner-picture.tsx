import { cn } from "@/ui/foundation/class-names"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { TovImage, type TovImageProps } from "@/ui/media/tov-image"

/** An image that fills its container and fades in once loaded. Renders nothing if it can't be loaded. */
export function BannerPicture({ src, className, ...rest }: Omit<TovImageProps, "src"> & { src: string }) {
    const [isLoaded, setLoaded] = useResettingState(src, false)
    return (
        <TovImage
            {...rest}
            // Create a new element for each image, so that the new image starts hidden instead of fading out.
            key={src}
            src={src}
            alt="banner image"
            isOptional
            fill
            priority
            onLoad={() => setLoaded(true)}
            className={cn(
                "object-cover transition-opacity duration-500 motion-reduce:transition-none",
                className,
                !isLoaded && "opacity-0",
            )}
        />
    )
}
