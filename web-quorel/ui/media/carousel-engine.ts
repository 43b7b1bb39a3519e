import type { EmblaCarouselType, EmblaOptionsType, EmblaPluginType } from "embla-carousel"
import useEmblaCarousel from "embla-carousel-react"
import { useCallback, useSyncExternalStore } from "react"

export type CarouselApi = EmblaCarouselType
export type CarouselOptions = EmblaOptionsType
export type CarouselPlugin = EmblaPluginType

interface CarouselEngineSettings {
    orientation: "horizontal" | "vertical"
    opts?: CarouselOptions
    plugins?: CarouselPlugin[]
}

/** With reduced motion, slides change without an animation. They can still be dragged. */
const CUTS_FOR_REDUCED_MOTION: CarouselOptions["breakpoints"] = {
    "(prefers-reduced-motion: reduce)": { duration: 0 },
}

export function useCarouselEngine({ orientation, opts, plugins }: CarouselEngineSettings) {
    return useEmblaCarousel(
        {
            ...opts,
            axis: orientation === "horizontal" ? "x" : "y",
            breakpoints: { ...CUTS_FOR_REDUCED_MOTION, ...opts?.breakpoints },
        },
        plugins,
    )
}

/**
 * Returns the result of `read`, updated when the selection or the slides change. Between these updates, `read` must
 * return the same reference.
 */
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
