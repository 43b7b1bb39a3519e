import { act, fireEvent, render, screen } from "@testing-library/react"
import type { ReactNode } from "react"
import { createPortal } from "react-dom"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { trackWindowVisibility } from "@/core/browser/window-visibility"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { mockIntersectionObserver } from "@/ui/foundation/mock-intersection-observer"
import { Carousel, CarouselContent, CarouselDotButtons, CarouselItem } from "./carousel"

/** In pixels. The carousel is as wide as one slide. */
const SLIDE_WIDTH = 100

beforeEach(() => {
    vi.useFakeTimers()
    vi.spyOn(HTMLElement.prototype, "offsetWidth", "get").mockReturnValue(SLIDE_WIDTH)
    vi.spyOn(HTMLElement.prototype, "offsetHeight", "get").mockReturnValue(SLIDE_WIDTH)
    vi.spyOn(HTMLElement.prototype, "offsetLeft", "get").mockImplementation(function (this: HTMLElement) {
        if (!this.matches(".UI-Carousel__item")) return 0
        return [...(this.parentElement?.children ?? [])].indexOf(this) * SLIDE_WIDTH
    })
})

afterEach(() => {
    vi.useRealTimers()
    vi.restoreAllMocks()
    vi.unstubAllGlobals()
    appStore.set(serverStatusAtom, undefined)
})

interface StripProps {
    count?: number
    flag?: unknown
    autoScroll?: boolean
    children?: ReactNode
}

function Strip({ count = 5, flag, autoScroll, children }: StripProps) {
    return (
        <Carousel opts={{ align: "start" }} autoScroll={autoScroll} plugins={[]}>
            <CarouselDotButtons flag={flag} />
            <CarouselContent>
                {[...Array(count).keys()].map((index) => (
                    // The engine calculates with the margin, which happy-dom reports only if it's set.
                    <CarouselItem key={index} style={{ margin: 0 }}>
                        <a href={`#${index}`}>Card {index + 1}</a>
                    </CarouselItem>
                ))}
            </CarouselContent>
            {children}
        </Carousel>
    )
}

const selectedSlide = () => screen.getByRole("button", { current: true }).getAttribute("aria-label")

test("steps with the arrow keys on a slide, but not in inputs, in dialogs or with modifier keys", () => {
    render(
        <Strip>
            <input aria-label="Name" />
            {createPortal(<button type="button">In a dialog</button>, document.body)}
        </Strip>,
    )
    const card = screen.getByText("Card 1")

    fireEvent.keyDown(screen.getByLabelText("Name"), { key: "ArrowRight" })
    fireEvent.keyDown(screen.getByText("In a dialog"), { key: "ArrowRight" })
    fireEvent.keyDown(card, { key: "ArrowRight", altKey: true })
    expect(selectedSlide()).toBe("Go to slide 1")

    fireEvent.keyDown(card, { key: "ArrowRight" })
    expect(fireEvent.keyDown(card, { key: "ArrowRight" })).toBe(false)
    fireEvent.keyDown(card, { key: "ArrowLeft" })
    expect(selectedSlide()).toBe("Go to slide 2")
})

test("moves the focus to the first fully visible slide when an arrow key moves the focused one out of view", () => {
    vi.spyOn(HTMLElement.prototype, "offsetWidth", "get").mockImplementation(function (this: HTMLElement) {
        return this.matches(".UI-Carousel__item") ? SLIDE_WIDTH : 2.5 * SLIDE_WIDTH
    })
    render(<Strip />)
    screen.getByText("Card 1").focus()
    const focusAfter = (key: string) => {
        fireEvent.keyDown(document.activeElement as Element, { key })
        return document.activeElement?.textContent
    }
    // At the end of the carousel, only half of card 3 is visible. No animation runs here, so the carousel hasn't moved
    // yet.
    expect(["ArrowRight", "ArrowRight", "ArrowRight"].map(focusAfter)).toEqual(["Card 2", "Card 3", "Card 4"])
    expect(["ArrowLeft", "ArrowLeft"].map(focusAfter)).toEqual(["Card 4", "Card 2"])

    fireEvent.click(screen.getByLabelText("Go to slide 4"))
    expect(document.activeElement?.textContent).toBe("Card 2")
})

test("keeps its position when the parent re-renders, and returns to the start when `flag` changes", () => {
    const { rerender } = render(<Strip flag="a" />)
    fireEvent.click(screen.getByLabelText("Go to slide 4"))
    rerender(<Strip flag="a" />)
    expect(selectedSlide()).toBe("Go to slide 4")
    rerender(<Strip flag="b" />)
    expect(selectedSlide()).toBe("Go to slide 1")
})

test("shows two buttons instead of dots if there would be more than 30 dots", () => {
    const { rerender } = render(<Strip count={30} />)
    expect(screen.getAllByLabelText(/^Go to slide/)).toHaveLength(30)
    expect(screen.queryByLabelText("Next slide")).toBeNull()

    rerender(<Strip key="long" count={31} />)
    expect(screen.queryByLabelText(/^Go to slide/)).toBeNull()
    expect(screen.getByLabelText<HTMLButtonElement>("Previous slide").disabled).toBe(true)
    fireEvent.click(screen.getByLabelText("Next slide"))
    expect(screen.getByLabelText<HTMLButtonElement>("Previous slide").disabled).toBe(false)
})

const wait = (time = 5000) => act(() => vi.advanceTimersByTime(time))

test("scrolls automatically and starts over after the last slide, unless the theme settings disable this", () => {
    render(<Strip autoScroll count={3} />)
    wait()
    expect(selectedSlide()).toBe("Go to slide 2")
    wait(4000)
    fireEvent.click(screen.getByLabelText("Go to slide 3"))
    wait(4000)
    expect(selectedSlide()).toBe("Go to slide 3")
    wait(1000)
    expect(selectedSlide()).toBe("Go to slide 1")

    act(() => appStore.set(serverStatusAtom, { themeSettings: { disableCarouselAutoScroll: true } }))
    wait()
    expect(selectedSlide()).toBe("Go to slide 1")
})

/** Conditions that pause automatic scrolling. Each function starts a condition and returns a function that ends it. */
const holds: { [reason: string]: (strip: HTMLElement, changeView: (isInView?: boolean) => void) => () => void } = {
    "the pointer is over it"(strip) {
        const hover = vi.spyOn(strip, "matches").mockImplementation((selector) => selector === ":hover")
        return () => hover.mockRestore()
    },
    "the keyboard's focus is in it"() {
        const card = screen.getByText("Card 3")
        card.focus()
        return () => card.blur()
    },
    "a menu in it is open"(strip) {
        const trigger = document.createElement("button")
        trigger.dataset.state = "open"
        strip.append(trigger)
        return () => trigger.remove()
    },
    "it is out of view"(_, changeView) {
        changeView(false)
        return changeView
    },
    "the window is in the tray"() {
        const listeners = new Map<string, () => void>()
        const on = (channel: string, listener: () => void) => listeners.set(channel, listener)
        vi.stubGlobal("desktopBridge", { on, window: { isVisible: () => new Promise(() => {}) } })
        trackWindowVisibility()
        listeners.get("window:hidden")?.()
        return () => listeners.get("window:shown")?.()
    },
}

test.each(Object.entries(holds))("a carousel pauses while %s, and then continues from the same slide", (_, hold) => {
    const changeView = mockIntersectionObserver()
    render(<Strip autoScroll />)
    fireEvent.click(screen.getByLabelText("Go to slide 3"))
    const strip = document.querySelector(".UI-Carousel__root") as HTMLElement
    const release = hold(strip, changeView)
    wait(12_000)
    expect(selectedSlide()).toBe("Go to slide 3")
    release()
    expect(selectedSlide()).toBe("Go to slide 3")
    wait()
    expect(selectedSlide()).toBe("Go to slide 4")
})

test("doesn't scroll automatically with reduced motion", () => {
    const matchMedia = () => ({ matches: true, addEventListener: () => {}, removeEventListener: () => {} })
    vi.stubGlobal("matchMedia", matchMedia)
    render(<Strip autoScroll />)
    wait(20_000)
    expect(selectedSlide()).toBe("Go to slide 1")
    fireEvent.click(screen.getByLabelText("Go to slide 3"))
    expect(selectedSlide()).toBe("Go to slide 3")
})

test("throws if a slide is rendered outside a carousel", () => {
    vi.spyOn(console, "error").mockReturnValue()
    expect(() => render(<CarouselItem />)).toThrow("useCarousel must be used within a <Carousel />")
})
