import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"
import type { CarouselApi } from "@/ui/media/carousel-engine"

/**
 * Moves a carousel to the next slide after each `delay` (in ms), and from the last slide to the first. Skips steps
 * while the carousel is out of view or in use, and restarts the delay whenever the carousel moves. Returns a function
 * that stops the automatic scrolling.
 */
export function startAutoScroll(root: HTMLElement, api: CarouselApi, delay: number): () => void {
    let isInView = true
    const observer = new IntersectionObserver((changes) => {
        isInView = changes.at(-1)?.isIntersecting === true
    })
    observer.observe(root)

    function step(): void {
        if (!isInView || document.hidden || prefersReducedMotion() || isInUse(root, api)) return
        if (api.canScrollNext()) api.scrollNext()
        else api.scrollTo(0)
    }

    let timer = setInterval(step, delay)
    function beginAnew(): void {
        clearInterval(timer)
        timer = setInterval(step, delay)
    }
    // Also listen for "pointerUp", because a short drag that doesn't change the selected slide triggers no "select"
    // event.
    api.on("select", beginAnew).on("pointerUp", beginAnew)

    return () => {
        api.off("select", beginAnew).off("pointerUp", beginAnew)
        clearInterval(timer)
        observer.disconnect()
    }
}

/**
 * Matches a carousel that contains the keyboard focus or the trigger of an open menu. It doesn't use `:focus`, because
 * a dot keeps the focus after a click. It checks for menus, because `:hover` doesn't match while a menu is open.
 */
const IN_USE = ":has(:focus-visible, [data-state='open'])"

function isInUse(root: HTMLElement, api: CarouselApi): boolean {
    // On touch screens, `:hover` still matches after the finger has been lifted.
    const isUnderPointer = root.matches(":hover") && matchMedia("(hover: hover)").matches
    return isUnderPointer || api.internalEngine().dragHandler.pointerDown() || root.matches(IN_USE)
}
