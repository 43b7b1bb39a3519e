import type { EmblaCarouselType, EmblaOptionsType, EmblaPluginType } from "embla-carousel"
import Autoplay, { type AutoplayType } from "embla-carousel-autoplay"
import useEmblaCarousel from "embla-carousel-react"
import { useCallback, useMemo, useSyncExternalStore } from "react"

export type CarouselApi = EmblaCarouselType
export type CarouselOptions = EmblaOptionsType
export type CarouselPlugin = EmblaPluginType

interface CarouselEngineSettings {
    orientation: "horizontal" | "vertical"
    opts?: CarouselOptions
    plugins?: CarouselPlugin[]
    /** Milliseconds between two steps; without it the strip stays where it is. */
    autoScrollDelay?: number
}

/** With reduced motion a step is a cut. Drags still follow the finger. */
const CUTS_FOR_REDUCED_MOTION: CarouselOptions["breakpoints"] = {
    "(prefers-reduced-motion: reduce)": { duration: 0 },
}

export function useCarouselEngine({ orientation, opts, plugins, autoScrollDelay }: CarouselEngineSettings) {
    const allPlugins = useMemo(() => {
        const ownPlugins = plugins ?? []
        if (autoScrollDelay === undefined) return ownPlugins
        const autoplay = Autoplay({ delay: autoScrollDelay, stopOnMouseEnter: true, stopOnInteraction: false })
        return [...ownPlugins, autoplay, restOutOfView(autoplay)]
    }, [plugins, autoScrollDelay])

    return useEmblaCarousel(
        {
            ...opts,
            axis: orientation === "horizontal" ? "x" : "y",
            breakpoints: { ...CUTS_FOR_REDUCED_MOTION, ...opts?.breakpoints },
        },
        allPlugins,
    )
}

/** Keeps a strip from moving on where nobody sees it. */
function restOutOfView(autoplay: AutoplayType): CarouselPlugin {
    let end: (() => void) | undefined
    return {
        name: "restOutOfView",
        options: {},
        init(api) {
            // Then the player has not begun, and can't be told to play.
            if (api.scrollSnapList().length <= 1) return
            const strip = api.rootNode()
            let isInView = true
            const observer = new IntersectionObserver((changes) => {
                isInView = changes.at(-1)?.isIntersecting === true
                if (!isInView) autoplay.stop()
                else if (!strip.matches(":hover, :focus-within")) autoplay.play()
            })
            observer.observe(strip)
            /** The pointer may leave the strip, which starts it again, when it is out of view already. */
            function stopAgain() {
                // It can be stopped once it has told of its start.
                if (!isInView) queueMicrotask(autoplay.stop)
            }
            api.on("autoplay:timerset", stopAgain)
            end = () => {
                observer.disconnect()
                api.off("autoplay:timerset", stopAgain)
            }
        },
        destroy: () => end?.(),
    }
}

/** What `read` tells of the engine, kept up to date; `read` has to return the same value until something changes. */
export function useEngineState<State>(
    api: CarouselApi | undefined,
    read: (api: CarouselApi) => State,
    withoutEngine: State,
): State {
    const subscribe = useCallback(
        (onChange: () => void) => {
            api?.on("select", onChange).on("reInit", onChange)
            return () => {
                api?.off("select", onChange).off("reInit", onChange)
            }
        },
        [api],
    )
    return useSyncExternalStore(subscribe, () => (api ? read(api) : withoutEngine))
}
