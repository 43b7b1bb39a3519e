import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"

/** Time in ms to scroll about two thirds of the remaining distance. */
const PACE = 70

interface ScrollMotion {
    goal: number
    /** Scroll position after the last step. */
    top: number
    time: number
    isOver: boolean
}

const motions = new WeakMap<Element, ScrollMotion>()

/**
 * Scrolls smoothly to the position that `findGoal` returns. `findGoal` receives the target of a scroll in progress, or
 * else the current position. The browser's smooth scrolling isn't used, because it restarts with each repeated key
 * press, and would hardly move while a key is held down.
 */
export function glide(view: Element, findGoal: (from: number) => number): void {
    const motion = motions.get(view)
    const wanted = findGoal(motion?.goal ?? view.scrollTop)
    const goal = Math.max(0, Math.min(wanted, view.scrollHeight - view.clientHeight))
    if (motion) Object.assign(motion, { goal, isOver: false })
    else if (prefersReducedMotion()) view.scrollTo({ top: goal, behavior: "instant" })
    else startMotion(view, { goal, top: view.scrollTop, time: performance.now(), isOver: false })
}

function startMotion(view: Element, motion: ScrollMotion): void {
    const listening = new AbortController()

    function move(): void {
        const { scrollTop } = view
        const time = performance.now()
        // Pages that change size may have moved the view, so move the target by the same distance.
        motion.goal += scrollTop - motion.top
        const distance = motion.goal - scrollTop
        const step = Math.abs(distance) * (1 - Math.exp((motion.time - time) / PACE))
        // Move by at least a pixel, because smaller steps may be lost to rounding.
        const top = scrollTop + Math.sign(distance) * Math.min(Math.abs(distance), Math.max(step, 1))
        if (!motion.isOver) view.scrollTo({ top, behavior: "instant" })
        motion.top = view.scrollTop
        motion.time = time
        if (motion.top !== scrollTop) return void requestAnimationFrame(move)
        motions.delete(view)
        listening.abort()
    }

    // Keys, clicks and the wheel stop the scroll, unless they set a new target.
    for (const type of ["keydown", "pointerdown", "wheel"]) {
        const options = { capture: true, passive: true, signal: listening.signal }
        window.addEventListener(type, () => (motion.isOver = true), options)
    }
    motions.set(view, motion)
    requestAnimationFrame(move)
}
