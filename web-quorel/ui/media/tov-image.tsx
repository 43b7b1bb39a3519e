import { useEffect } from "react"
import { onReconnect } from "@/core/socket/on-reconnect"
import { appStore } from "@/core/state/app-store"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { Image, type ImageProps } from "@/ui/media/image"

const NO_COVER_PICTURE = "/no-cover.png"
const EXTERNAL_PICTURE = /\.(png|jpg|jpeg|avif|webp|ico)$/
const EXTERNAL_PICTURE_OR_GIF = /\.(png|jpg|jpeg|avif|webp|ico|gif)$/

export type TovImageProps = Omit<ImageProps, "onError"> & {
    /**
     * Whether the URL comes from an extension or plugin. It must then end with a known image type, such as ".png",
     * otherwise the image isn't shown.
     */
    isExternal?: boolean
    /** Whether external URLs may also end with ".gif". */
    allowGif?: boolean
    /** Whether to render nothing, instead of the "no cover" image, if the image can't be shown. */
    isOptional?: boolean
}

/** An image that is replaced with the "no cover" image if its URL is missing or not allowed, or if loading fails. */
export function TovImage({
    src,
    overrideSrc,
    alt = "",
    isExternal = false,
    allowGif = false,
    isOptional = false,
    ...rest
}: TovImageProps) {
    const address = typeof src === "string" ? src : src?.src
    const [hasFailed, setFailed] = useResettingState(address, false)

    const isMissing = !address && !overrideSrc
    const acceptedAddress = allowGif ? EXTERNAL_PICTURE_OR_GIF : EXTERNAL_PICTURE
    const isRefused = isExternal && typeof src === "string" && src !== "" && !acceptedAddress.test(src)
    const showsNoCover = isMissing || isRefused || hasFailed

    // The server or the internet may have been unreachable, so try again once the connection is back.
    useEffect(() => {
        if (hasFailed) return onReconnect(appStore, () => setFailed(false))
    }, [hasFailed, setFailed])

    if (showsNoCover && isOptional) return null
    return (
        <Image
            {...rest}
            src={src}
            alt={alt}
            overrideSrc={showsNoCover ? NO_COVER_PICTURE : overrideSrc}
            onError={() => {
                if (showsNoCover) return
                console.warn(`Error loading image ${address}`)
                setFailed(true)
            }}
        />
    )
}
