import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"

/** In milliseconds: two thirds of the way take so long. */
const PACE = 70

interface Way {
    goal: number
    /** Where it has come. */
    top: number
    time: number
    isOver: boolean
}

const ways = new WeakMap<Element, Way>()

/**
 * Scrolls smoothly to where the function says, given the goal of a scroll under way, or else the present place. The
 * browser's own smooth scroll would begin anew with every press of a key that is held down, and hardly move.
 */
export function glide(view: Element, findGoal: (from: number) => number): void {
    const way = ways.get(view)
    const wanted = findGoal(way?.goal ?? view.scrollTop)
    const goal = Math.max(0, Math.min(wanted, view.scrollHeight - view.clientHeight))
    if (way) Object.assign(way, { goal, isOver: false })
    else if (prefersReducedMotion()) view.scrollTo({ top: goal, behavior: "instant" })
    else setOut(view, { goal, top: view.scrollTop, time: performance.now(), isOver: false })
}

function setOut(view: Element, way: Way): void {
    const listening = new AbortController()

    function move(): void {
        const { scrollTop } = view
        const time = performance.now()
        // Pages that took another size have moved the view, and the goal with it.
        way.goal += scrollTop - way.top
        const distance = way.goal - scrollTop
        const step = Math.abs(distance) * (1 - Math.exp((way.time - time) / PACE))
        // Positions may be rounded: less than a pixel would lead nowhere.
        const top = scrollTop + Math.sign(distance) * Math.min(Math.abs(distance), Math.max(step, 1))
        if (!way.isOver) view.scrollTo({ top, behavior: "instant" })
        way.top = view.scrollTop
        way.time = time
        if (way.top !== scrollTop) return void requestAnimationFrame(move)
        ways.delete(view)
        listening.abort()
    }

    // Whatever the user does next takes over, unless it sets a new goal.
    for (const type of ["keydown", "pointerdown", "wheel"]) {
        const options = { capture: true, passive: true, signal: listening.signal }
        window.addEventListener(type, () => (way.isOver = true), options)
    }
    ways.set(view, way)
    requestAnimationFrame(move)
}
