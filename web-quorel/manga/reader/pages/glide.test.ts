import { beforeEach, expect, test, vi } from "vitest"
import { glide } from "./glide"

beforeEach(() => {
    vi.useFakeTimers()
    return () => vi.useRealTimers()
})

function createView() {
    const view = document.createElement("div")
    Object.defineProperties(view, { clientHeight: { value: 500 }, scrollHeight: { value: 5000 } })
    view.scrollTo = (({ top = 0 }: ScrollToOptions) => {
        view.scrollTop = Math.max(0, Math.min(top, 4500))
    }) as typeof view.scrollTo
    return view
}

const press = () => window.dispatchEvent(new KeyboardEvent("keydown"))

test("scrolls the total distance of several quick key presses, but not beyond the end", () => {
    const view = createView()
    const pressDown = (times: number) => {
        for (let time = 0; time < times; time++) {
            press()
            glide(view, (from) => from + 100)
            vi.advanceTimersByTime(30)
        }
    }
    pressDown(10)
    // The view scrolls during the key presses, not only after the last one.
    expect(view.scrollTop).toBeGreaterThan(600)
    vi.advanceTimersByTime(2000)
    expect(view.scrollTop).toBe(1000)
    pressDown(60)
    vi.advanceTimersByTime(2000)
    expect(view.scrollTop).toBe(4500)
})

test("scrolls immediately if the user prefers reduced motion", () => {
    vi.stubGlobal("matchMedia", () => ({ matches: true }))
    const view = createView()
    glide(view, (from) => from + 100)
    expect(view.scrollTop).toBe(100)
    vi.unstubAllGlobals()
})

test("adjusts the target if pages change size while scrolling, and stops when another key is pressed", () => {
    const view = createView()
    glide(view, (from) => from + 1000)
    vi.advanceTimersByTime(50)
    view.scrollTop += 300
    vi.advanceTimersByTime(2000)
    expect(view.scrollTop).toBe(1300)
    glide(view, () => 0)
    vi.advanceTimersByTime(50)
    press()
    const left = view.scrollTop
    vi.advanceTimersByTime(2000)
    expect(view.scrollTop).toBe(left)
    expect(left).toBeGreaterThan(0)
})
