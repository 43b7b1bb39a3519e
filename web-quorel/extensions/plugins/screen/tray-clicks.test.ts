/*
 * Checks which clicks in a tray count while plugins are suspended.
 */
import { renderHook } from "@testing-library/react"
import { expect, test } from "vitest"
import { noteTrayClick, takeTrayClick, useTrayClicks } from "./tray-clicks"

test.each([
    [`<button>Ring</button>`, true],
    [`<button aria-expanded="false">Open</button>`, true],
    [`<button aria-expanded="true">Fold</button>`, false],
    [`<button aria-label="Close"><svg></svg></button>`, false],
])("while plugins are suspended, a click on %s lets the plugin act: %s", (markup, isAsked) => {
    // Must be mounted first: until its effect has run, noteTrayClick ignores clicks.
    renderHook(() => useTrayClicks(true))
    const tray = document.createElement("div")
    tray.innerHTML = markup
    const target = tray.querySelector("svg, button") as Element
    // Events that a script dispatches have `isTrusted` false, so a plain object stands in.
    noteTrayClick({ isTrusted: true, target }, "bell")
    expect(takeTrayClick("bell")).toBe(isAsked)
})
