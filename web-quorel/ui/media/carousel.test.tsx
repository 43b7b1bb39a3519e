import { act, fireEvent, render, screen } from "@testing-library/react"
import type { ReactNode } from "react"
import { createPortal } from "react-dom"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { fakeView } from "@/ui/foundation/fake-view"
import { Carousel, CarouselContent, CarouselDotButtons, CarouselItem } from "./carousel"

/** One slide fills the view. */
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
                    // The engine adds the margin to its sums; happy-dom knows none unless told.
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

test("arrow keys on a slide step; those of fields, of opened dialogs and of shortcuts don't", () => {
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

test("it stays where it is when its parent renders again, and returns to the start when the flag changes", () => {
    const { rerender } = render(<Strip flag="a" />)
    fireEvent.click(screen.getByLabelText("Go to slide 4"))
    rerender(<Strip flag="a" />)
    expect(selectedSlide()).toBe("Go to slide 4")
    rerender(<Strip flag="b" />)
    expect(selectedSlide()).toBe("Go to slide 1")
})

test("more than 30 stops have two buttons in place of the dots", () => {
    const { rerender } = render(<Strip count={30} />)
    expect(screen.getAllByLabelText(/^Go to slide/)).toHaveLength(30)
    expect(screen.queryByLabelText("Next slide")).toBeNull()

    rerender(<Strip key="long" count={31} />)
    expect(screen.queryByLabelText(/^Go to slide/)).toBeNull()
    expect(screen.getByLabelText<HTMLButtonElement>("Previous slide").disabled).toBe(true)
    fireEvent.click(screen.getByLabelText("Next slide"))
    expect(screen.getByLabelText<HTMLButtonElement>("Previous slide").disabled).toBe(false)
})

test("it moves on by itself, but not while the pointer is over the dots, and never against the theme settings", () => {
    const wait = () => act(() => vi.advanceTimersByTime(5000))
    render(<Strip autoScroll />)
    wait()
    expect(selectedSlide()).toBe("Go to slide 2")

    const dots = screen.getByLabelText("Go to slide 1").parentElement as HTMLElement
    fireEvent.pointerEnter(dots)
    wait()
    expect(selectedSlide()).toBe("Go to slide 2")
    fireEvent.pointerLeave(dots)
    wait()
    expect(selectedSlide()).toBe("Go to slide 3")

    act(() => appStore.set(serverStatusAtom, { themeSettings: { disableCarouselAutoScroll: true } }))
    const before = selectedSlide()
    wait()
    expect(selectedSlide()).toBe(before)
})

test("with reduced motion it stands still until the user moves it", () => {
    const matchMedia = () => ({ matches: true, addEventListener: () => {}, removeEventListener: () => {} })
    vi.stubGlobal("matchMedia", matchMedia)
    render(<Strip autoScroll />)
    act(() => vi.advanceTimersByTime(20_000))
    expect(selectedSlide()).toBe("Go to slide 1")
    fireEvent.click(screen.getByLabelText("Go to slide 3"))
    expect(selectedSlide()).toBe("Go to slide 3")
})

test("it moves on only while it is in view", async () => {
    const changeView = fakeView()
    const { rerender } = render(<Strip autoScroll />)
    const wait = () => act(async () => vi.advanceTimersByTime(5000))
    const strip = document.querySelector(".UI-Carousel__content")?.parentElement as HTMLElement

    act(() => changeView(false))
    fireEvent.mouseLeave(strip)
    await wait()
    expect(selectedSlide()).toBe("Go to slide 1")
    act(() => changeView(true))
    await wait()
    expect(selectedSlide()).toBe("Go to slide 2")

    rerender(<Strip key="short" autoScroll count={1} />)
    act(() => changeView(true))
    await wait()
    expect(selectedSlide()).toBe("Go to slide 1")
})

test("a part outside a carousel says so", () => {
    vi.spyOn(console, "error").mockReturnValue()
    expect(() => render(<CarouselItem />)).toThrow("useCarousel must be used within a <Carousel />")
})
