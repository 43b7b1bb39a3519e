import { type ComponentProps, useEffect, useState } from "react"
import { cn } from "@/ui/foundation/class-names"

const BAR_HEIGHT = 80

/** Shorter scroll distances, in pixels, are ignored, because a finger resting on the page moves it slightly. */
const MIN_SCROLL_DISTANCE = 8

/**
 * Position of the bar. "top": at the top of the page. "away": hidden above the window. "back": at the top of the
 * window, after the user has scrolled up.
 */
type BarPlace = "top" | "away" | "back"

const PLACE_CLASSES: Record<BarPlace, string> = {
    top: "relative z-bar",
    away: "-top-20 sticky z-bar bg-background",
    // The shadow fills the space behind the window's title bar.
    back: "sticky top-[var(--title-bar-height,0px)] z-bar bg-background shadow-[0_calc(-1*var(--title-bar-height,0px))_0_var(--background)]",
}

/** A bar that scrolls away with the page, and reappears when the user scrolls up. */
export function AutoHideBar({ className, ...rest }: ComponentProps<"div">) {
    const place = useBarPlace()
    return (
        <div
            {...rest}
            className={cn(
                "h-20 w-full ease-settle motion-safe:transition-[top,background-color] motion-safe:duration-200",
                PLACE_CLASSES[place],
                className,
            )}
        />
    )
}

function useBarPlace(): BarPlace {
    const [place, setPlace] = useState<BarPlace>("top")
    useEffect(() => {
        let from = window.scrollY
        function follow() {
            const to = window.scrollY
            if (to > 0 && Math.abs(to - from) < MIN_SCROLL_DISTANCE) return
            const isUpwards = to < from
            from = to
            setPlace((last) => {
                if (to <= 0 || (last === "top" && to <= BAR_HEIGHT)) return "top"
                return isUpwards ? "back" : "away"
            })
        }
        window.addEventListener("scroll", follow, { passive: true })
        return () => window.removeEventListener("scroll", follow)
    }, [])
    return place
}
