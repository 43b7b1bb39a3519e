import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"

const MOMENTUM_STEP = 1000 / 60
/** Speed in pixels per ms below which the row stops after a drag. */
const SLOWEST_GLIDE = 0.05
/** If the mouse rests longer than this (in ms) before the button is released, the row stops immediately. */
const LONGEST_STANDSTILL = 60
const LONGEST_PULL = 120
const PULL_RETURN = 250

export interface DragToScrollSettings {
    /** Fraction of its speed that the row keeps every 1/60 s after the release. */
    decayRate: number
    /** Longer drags, in pixels, don't count as clicks. */
    safeDisplacement: number
    /** Whether the content can be dragged past its ends, with increasing resistance. */
    applyRubberBandEffect: boolean
    /** Pixels that the row scrolls per pixel of mouse movement. Defaults to 1. */
    reach?: number
}

/**
 * Lets the user drag a row with the mouse, starting with the given press. If the mouse is still moving when the button
 * is released, the row scrolls on and slows down gradually. Returns a function that stops the row early.
 */
export function dragToScroll(row: HTMLElement, press: MouseEvent, settings: DragToScrollSettings): () => void {
    const { decayRate, safeDisplacement, applyRubberBandEffect, reach = 1 } = settings
    const dragging = new AbortController()
    const gliding = new AbortController()
    const content = [...row.children].filter((child) => child instanceof HTMLElement)

    let lastMove = press
    let speed = 0
    let isClick = true
    // Unlike `scrollLeft`, this isn't rounded or limited to the row's ends.
    let position = row.scrollLeft

    function follow(move: MouseEvent): void {
        // The page didn't receive the `mouseup` event, but the button is no longer pressed.
        if ((move.buttons & 1) === 0) {
            release(move)
            return
        }
        const distance = (lastMove.clientX - move.clientX) * reach
        speed = distance / Math.max(1, move.timeStamp - lastMove.timeStamp)
        lastMove = move

        const travelled = Math.max(Math.abs(move.clientX - press.clientX), Math.abs(move.clientY - press.clientY))
        if (travelled > safeDisplacement) isClick = false
        scrollTo(position + distance)
        if (applyRubberBandEffect) pullContent(content, position - withinEnds(row, position))
    }

    function release(event: MouseEvent): void {
        dragging.abort()
        delete row.dataset.dragging
        if (applyRubberBandEffect) moveContentBack(content)
        if (isClick) return
        swallowClick(row)
        if (event.timeStamp - lastMove.timeStamp > LONGEST_STANDSTILL || prefersReducedMotion()) return
        window.addEventListener("mousedown", () => gliding.abort(), { capture: true, signal: gliding.signal })
        glide(event.timeStamp)
    }

    function glide(lastFrame: number): void {
        const hasEnded = position !== withinEnds(row, position) || Math.abs(speed) < SLOWEST_GLIDE
        if (hasEnded) gliding.abort()
        if (gliding.signal.aborted) return
        requestAnimationFrame((frame) => {
            if (gliding.signal.aborted) return
            const elapsed = Math.max(0, frame - lastFrame)
            scrollTo(position + speed * elapsed)
            speed *= decayRate ** (elapsed / MOMENTUM_STEP)
            glide(Math.max(frame, lastFrame))
        })
    }

    function scrollTo(left: number): void {
        position = left
        row.scrollLeft = left
    }

    row.dataset.dragging = "true"
    window.addEventListener("mousemove", follow, { signal: dragging.signal })
    window.addEventListener("mouseup", release, { signal: dragging.signal })
    // Prevent the browser from dragging links and images.
    row.addEventListener("dragstart", (event) => event.preventDefault(), { signal: dragging.signal })

    return () => {
        dragging.abort()
        gliding.abort()
        delete row.dataset.dragging
        moveContentBack(content)
    }
}

function withinEnds(row: HTMLElement, left: number): number {
    return Math.min(Math.max(left, 0), row.scrollWidth - row.clientWidth)
}

function pullContent(content: HTMLElement[], beyondEnd: number): void {
    const pull = (-beyondEnd * LONGEST_PULL) / (Math.abs(beyondEnd) + LONGEST_PULL)
    for (const element of content) element.style.translate = pull === 0 ? "" : `${pull}px`
}

function moveContentBack(content: HTMLElement[]): void {
    for (const element of content) {
        const { translate } = element.style
        if (!translate) continue
        element.style.translate = ""
        if (prefersReducedMotion()) continue
        element.animate([{ translate, offset: 0 }], { duration: PULL_RETURN, easing: "cubic-bezier(0.22, 1, 0.36, 1)" })
    }
}

/** Ignores the click event that the browser may send right after a drag. */
function swallowClick(row: HTMLElement): void {
    const swallowing = new AbortController()
    function swallow(event: MouseEvent): void {
        event.preventDefault()
        event.stopPropagation()
    }
    row.addEventListener("click", swallow, { capture: true, signal: swallowing.signal })
    setTimeout(() => swallowing.abort())
}
