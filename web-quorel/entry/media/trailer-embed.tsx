import { useEffect, useRef } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import { useLocalEmbedAddress } from "@/entry/media/use-local-embed-address"
import { cn } from "@/ui/foundation/class-names"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/** Returns the trailer's ID if the trailer is on YouTube, because the embed pages support no other website. */
export function getPlayableTrailerId(trailer: AnimeMedia["trailer"]): string | undefined {
    const site = trailer?.site || "youtube"
    return (site === "youtube" && trailer?.id) || undefined
}

export interface TrailerEmbedProps {
    trailerId: string
    /** Muted, without controls, and scaled up so that the video fills a small card. */
    isCompact?: boolean
    /** Muted and without controls. */
    isBanner?: boolean
    onLoad?: (event: Event) => void
    onError?: (event: Event) => void
}

/** Plays a trailer in the desktop application. With `isCompact`, the container must clip the parts that overflow. */
export function TrailerEmbed({ trailerId, isCompact = false, isBanner = false, onLoad, onError }: TrailerEmbedProps) {
    const { embedAddress } = useLocalEmbedAddress()
    const view = useRef<HTMLWebViewElement>(null)
    const mode = isCompact ? "compact_" : isBanner ? "banner_" : ""
    const source = embedAddress && `${embedAddress}${mode}${encodeURIComponent(trailerId)}`

    const tellLoaded = useLatestCallback((event: Event) => onLoad?.(event))
    const tellFailed = useLatestCallback((event: Event) => onError?.(event))

    useEffect(() => {
        const element = view.current
        if (!source || !element) return
        element.addEventListener("did-finish-load", tellLoaded)
        element.addEventListener("did-fail-load", tellFailed)
        return () => {
            element.removeEventListener("did-finish-load", tellLoaded)
            element.removeEventListener("did-fail-load", tellFailed)
        }
    }, [source, tellLoaded, tellFailed])

    if (!source) return null
    return (
        <webview
            ref={view}
            src={source}
            allowFullScreen
            className={cn(isCompact && !isBanner ? "h-[180%] w-[180%] -translate-x-1/4 -translate-y-1/5" : "size-full")}
        />
    )
}
