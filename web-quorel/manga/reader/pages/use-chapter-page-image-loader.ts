import { useStore } from "jotai"
import { type RefObject, useEffect, useLayoutEffect, useRef, useState } from "react"
import { onReconnect } from "@/core/socket/on-reconnect"
import { ImageLoad, type ImageLoadState } from "./image-load"
import type { PageSize } from "./page-size"

/** Loads a page's image as soon as `isReady` is true. */
export function useChapterPageImageLoader(
    image: RefObject<HTMLImageElement | null>,
    isReady: boolean,
    url: string | undefined,
) {
    const [state, setState] = useState<ImageLoadState>("loading")
    const [naturalSize, setNaturalSize] = useState<PageSize>()
    const load = useRef<ImageLoad>(undefined)

    // A layout effect, so that a cached image counts as loaded before the first paint.
    useLayoutEffect(() => {
        const element = image.current
        if (!element || !isReady || !url) return
        load.current = new ImageLoad(element, url, (reported) => {
            setState(reported)
            if (reported === "loaded") setNaturalSize({ width: element.naturalWidth, height: element.naturalHeight })
        })
        return () => load.current?.stop()
    }, [image, isReady, url])

    // After an outage, many pages may have failed, so don't make the user retry each of them.
    const store = useStore()
    const hasError = state === "error"
    useEffect(() => {
        if (hasError) return onReconnect(store, () => load.current?.retry())
    }, [hasError, store])

    return {
        isLoaded: state === "loaded",
        isLoading: state === "loading" || state === "retrying",
        isRetrying: state === "retrying",
        hasError,
        naturalSize,
        retry: () => load.current?.retry(),
    }
}
