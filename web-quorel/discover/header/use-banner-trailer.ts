import { useEffect, useState } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import { getPlayableTrailerId } from "@/entry/media/trailer-embed"

const DELAY = 1000

/**
 * Returns the state of the banner's trailer. The trailer loads after a second of hovering over the details, and becomes
 * visible a second after its page has loaded.
 */
export function useBannerTrailer(media: AnimeMedia | undefined, isResting: boolean) {
    const [step, setStep] = useState<"hidden" | "loading" | "loaded" | "playing">("hidden")
    const trailerId = isResting ? getPlayableTrailerId(media?.trailer) : undefined

    useEffect(() => {
        if (!trailerId) return
        const timer = setTimeout(() => setStep("loading"), DELAY)
        return () => {
            clearTimeout(timer)
            setStep("hidden")
        }
    }, [trailerId])

    useEffect(() => {
        if (step !== "loaded") return
        const timer = setTimeout(() => setStep("playing"), DELAY)
        return () => clearTimeout(timer)
    }, [step])

    return {
        showTrailer: !!trailerId && step !== "hidden",
        trailerLoaded: !!trailerId && step === "playing",
        onTrailerLoad: () => setStep((current) => (current === "loading" ? "loaded" : current)),
        onTrailerError: () => setStep("hidden"),
    }
}
