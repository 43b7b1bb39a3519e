import { act, render } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { LazyCarousel } from "./lazy-carousel"

let reportView: (index: number, isIntersecting: boolean) => void

beforeEach(() => {
    vi.stubGlobal("innerWidth", 750)
    vi.stubGlobal(
        "IntersectionObserver",
        class {
            constructor(callback: IntersectionObserverCallback, { rootMargin }: IntersectionObserverInit) {
                // The engine watches its slides too.
                if (rootMargin !== "100% 0px") return
                reportView = (index, isIntersecting) => {
                    const target = document.querySelector(`[data-index="${index}"]`) as Element
                    const entry = { target, isIntersecting } as IntersectionObserverEntry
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
    return () => Array.from(container.querySelectorAll("p"), (card) => Number(card.textContent))
}

test("up to ten slides are all there; of more, those that fill the window and two", () => {
    expect(renderCards(10)()).toHaveLength(10)
    expect(renderCards(11)()).toEqual([0, 1, 2, 3, 4])
})

test("slides come and go with the view, but the first stay", () => {
    const shownCards = renderCards(20)
    reportView(9, true)
    reportView(0, false)
    expect(shownCards()).toEqual([0, 1, 2, 3, 4, 9])
    reportView(9, false)
    expect(shownCards()).toEqual([0, 1, 2, 3, 4])
})

test("a card's width goes to its slide", () => {
    renderCards(20)
    const card = document.querySelector("p")
    expect(card?.className).toBe("font-bold")
    expect(card?.parentElement?.className).toContain("basis-1/2 md:basis-1/4")
})
