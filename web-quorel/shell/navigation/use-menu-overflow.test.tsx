/*
 * Tests which menu entries are hidden as the panel's height changes. The DOM here has no layout,
 * so heights are faked by counting links at 44 pixels each. A small menu component feeds the
 * hook's result back into what it renders, which lets the hook hide one entry after another until
 * the rest fit.
 */
import { act, cleanup, render, screen } from "@testing-library/react"
import { useRef } from "react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { useMenuOverflow } from "./use-menu-overflow"

const ENTRY_HEIGHT = 44
const PAGES = ["/", "/schedule", "/lists"]
const WEBVIEWS = ["/webview?id=a", "/webview?id=b", "/webview?id=c", "/webview?id=d", "/webview?id=e", "/webview?id=f"]

let panelHeight: number
const observers = new Set<() => void>()

beforeEach(() => {
    vi.useFakeTimers()
    // Stands in for the browser's observer and never fires by itself. The set holds one callback
    // per observer, however many elements are observed, and resize() calls them.
    vi.stubGlobal(
        "ResizeObserver",
        class {
            constructor(private readonly notify: () => void) {}
            observe = () => observers.add(this.notify)
            disconnect = () => observers.delete(this.notify)
        },
    )
    const panel = HTMLElement.prototype
    vi.spyOn(panel, "clientHeight", "get").mockImplementation(() => panelHeight)
    // As in a browser, the scroll height is never less than the client height. Links in the open
    // group count too, which is why the hook has to subtract that group's height.
    vi.spyOn(panel, "scrollHeight", "get").mockImplementation(function (this: HTMLElement) {
        return Math.max(panelHeight, this.querySelectorAll("a").length * ENTRY_HEIGHT)
    })
    vi.spyOn(panel, "offsetHeight", "get").mockImplementation(function (this: HTMLElement) {
        return this.querySelectorAll("a").length * ENTRY_HEIGHT
    })
})
afterEach(() => {
    cleanup()
    vi.restoreAllMocks()
    vi.unstubAllGlobals()
    vi.useRealTimers()
})

/**
 * Renders visible entries in the menu and, if the group is open, the hidden ones below it, so each
 * address appears in one place at most.
 */
function Menu({ pages = PAGES, webviews = WEBVIEWS, isMoreOpen = false }) {
    const panel = useRef<HTMLDivElement>(null)
    const openGroup = useRef<HTMLDivElement>(null)
    const overflowing = useMenuOverflow({ panel, openGroup, pages, webviews })
    const entries = (isShown: (address: string) => boolean) =>
        [...pages, ...webviews].filter(isShown).map((address) => (
            <a key={address} href={address}>
                {address}
            </a>
        ))
    return (
        <div ref={panel}>
            <div data-testid="menu">{entries((address) => !overflowing.has(address))}</div>
            <div ref={openGroup}>{isMoreOpen && entries((address) => overflowing.has(address))}</div>
        </div>
    )
}

const shown = () => Array.from(screen.getByTestId("menu").children, (entry) => entry.textContent)

/**
 * The window event makes the hook show all entries again, and the observers make it measure after
 * a short delay. 50 milliseconds is longer than that delay, so the result is final when act
 * returns.
 */
function resize(height: number) {
    panelHeight = height
    act(() => {
        window.dispatchEvent(new Event("resize"))
        for (const notify of observers) notify()
        vi.advanceTimersByTime(50)
    })
}

test("hides the last entries first, plugins before pages, and shows them again when there is room", () => {
    panelHeight = 9 * ENTRY_HEIGHT
    render(<Menu />)
    expect(shown()).toEqual([...PAGES, ...WEBVIEWS])

    // Nine entries need 396 pixels and 220 are available, so four are hidden from the end: the
    // three pages and the first two web views remain.
    resize(5 * ENTRY_HEIGHT)
    expect(shown()).toEqual([...PAGES, ...WEBVIEWS.slice(0, 2)])
    resize(2 * ENTRY_HEIGHT)
    expect(shown()).toEqual(["/", "/schedule"])
    // Not even one entry fits into 10 pixels, but the first page is never hidden.
    resize(10)
    expect(shown()).toEqual(["/"])
    resize(9 * ENTRY_HEIGHT)
    expect(shown()).toEqual([...PAGES, ...WEBVIEWS])
})

test("a new entry hides others, but opening the group of hidden entries doesn't", () => {
    panelHeight = 4 * ENTRY_HEIGHT
    const { rerender } = render(<Menu webviews={WEBVIEWS.slice(0, 3)} />)
    const before = shown()
    // The two hidden entries now add 88 pixels to the panel. Without subtracting the group's
    // height, the hook would hide more.
    rerender(<Menu webviews={WEBVIEWS.slice(0, 3)} isMoreOpen />)
    expect(shown()).toEqual(before)

    // The new web view makes five visible entries for four places. The last visible one, "a", is
    // hidden, and the new one stays because it comes first.
    rerender(<Menu webviews={["/webview?id=0", ...WEBVIEWS.slice(0, 3)]} isMoreOpen />)
    expect(shown()).toEqual([...PAGES, "/webview?id=0"])
})
