/*
 * Checks which cards are mounted as slides enter and leave the view. A stubbed
 * `IntersectionObserver` hands its callback to `reportView`, through which the tests play the
 * browser's part.
 */
import { act, render } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { LazyCarousel } from "./lazy-carousel"

/**
 * Set when the lazy content creates its observer, so it can be called only after rendering more
 * items than the threshold.
 */
let reportView: (index: number, isIntersecting: boolean) => void

beforeEach(() => {
    // A usual slide is taken to be 250 pixels wide, so 750 / 250 + 2 = 5 slides are mounted at
    // first.
    vi.stubGlobal("innerWidth", 750)
    vi.stubGlobal(
        "IntersectionObserver",
        class {
            constructor(callback: IntersectionObserverCallback, { rootMargin }: IntersectionObserverInit) {
                // Ignore the observer of the carousel engine.
                if (rootMargin !== "100% 0px") return
                reportView = (index, isIntersecting) => {
                    const target = document.querySelector(`[data-index="${index}"]`) as Element
                    const entry = { target, isIntersecting } as IntersectionObserverEntry
                    // The callback sets state, and `act` applies the update before the test reads
                    // the page.
                    act(() => callback([entry], this as unknown as IntersectionObserver))
                }
            }
            observe() {}
            disconnect() {}
        },
    )
})

afterEach(() => {
    vi.unstubAllGlobals()
})

function Card({ name, containerClassName }: { name: number; containerClassName?: string }) {
    return <p className={containerClassName}>{name}</p>
}

function renderCards(itemCount: number) {
    const { container } = render(
        <LazyCarousel itemCount={itemCount}>
            {[...Array(itemCount).keys()].map((name) => (
                <Card key={name} name={name} containerClassName="basis-1/2 font-bold md:basis-1/4" />
            ))}
        </LazyCarousel>,
    )
    // Placeholders contain no `p`, so this lists the mounted cards alone. It queries anew on each
    // call.
    return () => Array.from(container.querySelectorAll("p"), (card) => Number(card.textContent))
}

test("mounts all slides if there are at most ten, otherwise only as many as fill the window, plus two", () => {
    expect(renderCards(10)()).toHaveLength(10)
    expect(renderCards(11)()).toEqual([0, 1, 2, 3, 4])
})

test("mounts slides that come into view and unmounts those that leave it, except for the first ones", () => {
    const shownCards = renderCards(20)
    reportView(9, true)
    // Index 0 is below the initial count of 5 and stays, whereas index 9 is removed when it
    // leaves.
    reportView(0, false)
    expect(shownCards()).toEqual([0, 1, 2, 3, 4, 9])
    reportView(9, false)
    expect(shownCards()).toEqual([0, 1, 2, 3, 4])
})

test("moves a card's width classes to its slide", () => {
    renderCards(20)
    const card = document.querySelector("p")
    expect(card?.className).toBe("font-bold")
    // The responsive `md:basis-1/4` moves too, because a class is matched by containing `basis-`.
    expect(card?.parentElement?.className).toContain("basis-1/2 md:basis-1/4")
})
