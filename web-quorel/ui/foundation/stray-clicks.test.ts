/*
 * Installs the click filter once on the window, then replays clicks with a chosen `detail` and
 * checks which of them reach the page's own listeners. Between the two clicks of a double click,
 * the tests swap the page's content, change the button or leave it alone. The filter keeps its
 * state from one test to the next, so a series starts with `detail` 1 or sets up the previous
 * press itself.
 */
import { fireEvent } from "@testing-library/react"
import { beforeAll, expect, test, vi } from "vitest"
import { ignoreStrayClicks } from "./stray-clicks"

beforeAll(ignoreStrayClicks)

/**
 * The order matters: the filter stores the press at pointerdown, judges it at mousedown and drops
 * the click that follows. It reads `detail` from both mouse events, as the position in a series
 * and to tell a pointer from a key.
 */
function click(element: Element, detail: number): void {
    fireEvent.pointerDown(element)
    fireEvent.mouseDown(element, { detail })
    fireEvent.click(element, { detail })
}

function showButton(markup: string) {
    document.body.innerHTML = markup
    const button = document.querySelector("button") as HTMLElement
    const onClick = vi.fn()
    button.addEventListener("click", onClick)
    return { button, onClick }
}

test("a double click doesn't press a button that appears under the pointer, but a key or a third click does", () => {
    const showNext = () => showButton("<button>Remove</button>")
    click(showNext().button, 1)
    const second = showNext()
    click(second.button, 2)
    expect(second.onClick).not.toHaveBeenCalled()
    fireEvent.click(second.button, { detail: 0 })
    expect(second.onClick).toHaveBeenCalledOnce()
    const third = showNext()
    click(third.button, 3)
    expect(third.onClick).toHaveBeenCalledOnce()
})

test("a double click presses a button twice unless the first click has changed its action", () => {
    const { button, onClick } = showButton("<button>Next</button>")
    click(button, 1)
    click(button, 2)
    expect(onClick).toHaveBeenCalledTimes(2)

    click(button, 1)
    button.textContent = "Launch"
    click(button, 2)
    expect(onClick).toHaveBeenCalledTimes(3)
})

function clickOutsideList(parent: Element): void {
    const list = document.createElement("div")
    list.innerHTML = "<div data-radix-popper-content-wrapper><div data-state=open></div></div>"
    parent.append(list)
    // The filter listens on the window in the capture phase, so it still sees the open list before
    // this removes it.
    parent.addEventListener("pointerdown", () => list.remove(), { once: true })
    click(parent, 1)
}

test.each([
    ["closed a list", () => clickOutsideList(document.documentElement)],
    ["closed a list in full screen", () => clickOutsideList(document.querySelector("[role=dialog]") as Element)],
    ["activated the window", () => fireEvent.blur(window)],
])("a double click presses a button if its first click only %s", (_, firstClick) => {
    // Leaves Cancel as the last pressed control. If `firstClick` didn't make the filter forget it,
    // the second click would land on a different control, Save, and be ignored.
    click(showButton("<button>Cancel</button>").button, 1)
    const { button, onClick } = showButton("<div role=dialog><button>Save</button></div>")
    firstClick()
    click(button, 2)
    expect(onClick).toHaveBeenCalledOnce()
})

test("a double click selects something instead of also deselecting it, even on an icon in it", () => {
    document.body.innerHTML = `<div role="button" aria-pressed="false">Torrent <i role="img"></i></div>`
    const row = document.querySelector("div") as HTMLElement
    row.addEventListener("click", () => {
        row.ariaPressed = String(row.ariaPressed !== "true")
    })
    // The filter skips the icon because of its `img` role, so both targets resolve to the row. The
    // first click turns `aria-pressed` to true, which counts as a changed action, so the second is
    // dropped.
    for (const target of [row, row.querySelector("i") as HTMLElement]) {
        row.ariaPressed = "false"
        click(target, 1)
        click(target, 2)
        expect(row.ariaPressed).toBe("true")
    }
})

test("a double click presses a button twice if its data-action stays the same, even if its text changes", () => {
    const { button, onClick } = showButton(`<button data-action="sort">Newest</button>`)
    click(button, 1)
    button.textContent = "Oldest"
    click(button, 2)
    expect(onClick).toHaveBeenCalledTimes(2)

    click(button, 1)
    button.dataset.action = "filter"
    click(button, 2)
    expect(onClick).toHaveBeenCalledTimes(3)
})

test("a closing dialog ignores clicks and keys", () => {
    const { button, onClick } = showButton(`<div role="dialog" data-state="closed"><button>Save</button></div>`)
    click(button, 1)
    // With `detail` 0 this can't count as a stray press, so only the closed state of the dialog
    // blocks it.
    fireEvent.click(button, { detail: 0 })
    expect(onClick).not.toHaveBeenCalled()
})
