import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"
import type { CarouselApi } from "@/ui/media/carousel-engine"

/**
 * Steps on after a delay, and from the last slide to the first. The delay begins anew whenever the strip moves, whoever
 * moved it, and when it ends while the strip has to stay where it is. Returns the function that ends it.
 */
export function stepByItself(root: HTMLElement, api: CarouselApi, delay: number): () => void {
    let isInView = true
    const observer = new IntersectionObserver((changes) => {
        isInView = changes.at(-1)?.isIntersecting === true
    })
    observer.observe(root)

    function step(): void {
        if (!isInView || document.hidden || prefersReducedMotion() || isInHand(root, api)) return
        if (api.canScrollNext()) api.scrollNext()
        else api.scrollTo(0)
    }

    let timer = setInterval(step, delay)
    function beginAnew(): void {
        clearInterval(timer)
        timer = setInterval(step, delay)
    }
    // A drag within one slide selects no other.
    api.on("select", beginAnew).on("pointerUp", beginAnew)

    return () => {
        api.off("select", beginAnew).off("pointerUp", beginAnew)
        clearInterval(timer)
        observer.disconnect()
    }
}

/** Focused by the keyboard (a clicked dot has the focus for good), or with an open menu, which keeps the pointer. */
const IN_USE = ":has(:focus-visible, [data-state='open'])"

function isInHand(root: HTMLElement, api: CarouselApi): boolean {
    // What a finger has touched stays hovered after it is gone.
    const isUnderPointer = root.matches(":hover") && matchMedia("(hover: hover)").matches
    return isUnderPointer || api.internalEngine().dragHandler.pointerDown() || root.matches(IN_USE)
}
