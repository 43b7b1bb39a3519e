/*
 * Wraps the details in an element that reacts to the scroll position in two ways: a class fades
 * it, and an inline style moves it.
 */
import { type ReactNode, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"
import { useScroll, useScrollStyle } from "@/ui/foundation/use-scroll"

/** Container for the details over the banner. In wide windows, it moves up slightly and fades as the page scrolls. */
export function MediaPageHeaderDetailsContainer({ children }: { children: ReactNode }) {
    const container = useRef<HTMLDivElement>(null)
    // The class applies from the `lg` width up, so narrower windows keep the details opaque.
    const isFaded = useScroll((scrollTop) => scrollTop > 400)
    // Moves up by 5% of the scrolled distance, at most 40px: 300px gives -15px, and from 800px on
    // it stays at -40px. The important `translate-none!` classes override this inline style in
    // narrow windows and with reduced motion.
    useScrollStyle(container, "translate", (scrollTop) =>
        scrollTop > 200 ? `0 ${Math.max(scrollTop * -0.05, -40)}px` : "0",
    )
    return (
        <div
            ref={container}
            data-media-page-header-details-container
            className={cn(
                "relative z-5 transition-[opacity,translate] duration-200 ease-out max-lg:translate-none! motion-reduce:translate-none!",
                isFaded && "lg:opacity-10",
            )}
        >
            <div data-media-page-header-details-inner-container className="w-full px-gutter pt-8">
                <div
                    data-media-page-header-details-motion-container
                    className="fade-in animate-in space-y-4 duration-500 ease-settle"
                >
                    {children}
                </div>
            </div>
        </div>
    )
}
