/*
 * Checks when the picture carries `opacity-0`. Load events are fired by hand, and the cached case
 * is simulated by faking what the component reads from the image element.
 */
import { fireEvent, render, screen } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { FadeInImage } from "./fade-in-image"

afterEach(() => {
    vi.restoreAllMocks()
})

const isHidden = () => screen.getByAltText("Episode").classList.contains("opacity-0")

test("hides each image until it has loaded", () => {
    const onLoad = vi.fn()
    const { rerender } = render(<FadeInImage alt="Episode" src="/1.png" onLoad={onLoad} />)
    expect(isHidden()).toBe(true)
    fireEvent.load(screen.getByAltText("Episode"))
    expect(isHidden()).toBe(false)
    expect(onLoad).toHaveBeenCalledOnce()
    // The loaded flag belongs to one URL, so a changed `src` has to hide the picture again.
    rerender(<FadeInImage alt="Episode" src="/2.png" onLoad={onLoad} />)
    expect(isHidden()).toBe(true)
})

test("shows an image immediately if it's cached or fading is disabled", () => {
    const { unmount } = render(<FadeInImage alt="Episode" src="/1.png" disabled />)
    expect(isHidden()).toBe(false)
    unmount()

    // Both getters are needed: the layout effect counts an image as loaded if it is complete and
    // its `naturalWidth` is above 0.
    vi.spyOn(HTMLImageElement.prototype, "complete", "get").mockReturnValue(true)
    vi.spyOn(HTMLImageElement.prototype, "naturalWidth", "get").mockReturnValue(640)
    render(<FadeInImage alt="Episode" src="/1.png" />)
    expect(isHidden()).toBe(false)
})
