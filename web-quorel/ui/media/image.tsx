/*
 * Renders an `img` whose placeholder is painted as its own CSS background, so no extra element is
 * needed. The source is first reduced to one address, which also keys the loaded flag. Once the
 * load event sets that flag, the background styles are dropped; a new address brings them back.
 */
import type { ComponentProps, CSSProperties } from "react"
import { resolveLocalAssetsUrl } from "@/core/api/asset-urls"
import { useResettingState } from "@/ui/foundation/use-resetting-state"

export type StaticPicture = { src: string; width?: number; height?: number; blurDataURL?: string }

/**
 * `loading` is left out because `priority` decides it.
 */
export type ImageProps = Omit<ComponentProps<"img">, "src" | "width" | "height" | "loading"> & {
    src?: string | StaticPicture
    overrideSrc?: string
    width?: number
    height?: number
    /** Whether the image covers the nearest positioned ancestor. */
    fill?: boolean
    /** Whether to load the image immediately instead of when it comes near the viewport. */
    priority?: boolean
    /**
     * Shown until the image has loaded. "blur" uses `blurDataURL`, "empty" shows nothing, any other string is an image
     * URL.
     */
    placeholder?: "blur" | "empty" | (string & {})
    blurDataURL?: string
    objectFit?: CSSProperties["objectFit"]
}

/** The transparent color hides the alternative text. */
const FILL_STYLE: CSSProperties = {
    position: "absolute",
    inset: 0,
    width: "100%",
    height: "100%",
    color: "transparent",
}

/**
 * With `fill`, the width and height attributes are omitted, even those of a static picture,
 * because the style sets the size. The caller's `style` is spread last and so overrides both the
 * fill and the placeholder styles.
 */
export function Image({
    src,
    overrideSrc,
    alt,
    width,
    height,
    fill = false,
    priority = false,
    placeholder = "empty",
    blurDataURL,
    objectFit,
    style,
    onLoad,
    ...rest
}: ImageProps) {
    const picture = typeof src === "string" ? undefined : src
    const source = typeof src === "string" ? src : src?.src
    // `overrideSrc` is used as it stands, without being resolved. An empty string falls through to
    // `src`, and without either the address is undefined or empty.
    const address = overrideSrc || (source && resolveLocalAssetsUrl(source))
    const [isLoaded, setLoaded] = useResettingState(address, false)

    const placeholders: Record<string, string | undefined> = {
        empty: undefined,
        blur: blurDataURL ?? picture?.blurDataURL,
    }
    // A keyword is looked up, and other strings are taken as a URL. "blur" without any blur data
    // yields undefined, so no background is drawn.
    const placeholderAddress = placeholder in placeholders ? placeholders[placeholder] : placeholder

    return (
        <img
            src={address}
            alt={alt}
            width={fill ? undefined : (width ?? picture?.width)}
            height={fill ? undefined : (height ?? picture?.height)}
            decoding="async"
            loading={priority ? "eager" : "lazy"}
            {...rest}
            onLoad={(event) => {
                setLoaded(true)
                onLoad?.(event)
            }}
            style={{
                ...(fill && FILL_STYLE),
                ...(placeholderAddress && !isLoaded && placeholderStyle(placeholderAddress, objectFit)),
                objectFit,
                ...style,
            }}
        />
    )
}

/**
 * The background is fitted like the picture for "contain", which avoids a jump in size when the
 * picture appears. Other values, and none, use "cover".
 */
function placeholderStyle(address: string, objectFit: ImageProps["objectFit"]): CSSProperties {
    return {
        backgroundImage: `url("${address}")`,
        backgroundPosition: "center",
        backgroundRepeat: "no-repeat",
        backgroundSize: objectFit === "contain" ? "contain" : "cover",
    }
}
