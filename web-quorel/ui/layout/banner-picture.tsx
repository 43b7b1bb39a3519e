import { cn } from "@/ui/foundation/class-names"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { TovImage, type TovImageProps } from "@/ui/media/tov-image"

/** Fills its container, and fades in once it has loaded. One that can't be loaded leaves the page as it is. */
export function BannerPicture({ src, className, ...rest }: Omit<TovImageProps, "src"> & { src: string }) {
    const [isLoaded, setLoaded] = useStatePer(src, false)
    return (
        <TovImage
            {...rest}
            // Another picture is another element, which starts unseen.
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
