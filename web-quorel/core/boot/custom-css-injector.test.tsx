/*
 * Checks that the style element follows the window's width and the stored CSS.
 */
import { act, render } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { appStore } from "../state/app-store"
import { customCSSAtom } from "../state/custom-css"
import { CustomCSSInjector } from "./custom-css-injector"

// The store is shared, so custom CSS left in it would reach later tests.
afterEach(() => appStore.set(customCSSAtom, { customCSS: "", mobileCustomCSS: "" }))

test("applies the custom CSS for the window's width, and renders no element if there is none", () => {
    const styleSheet = () => document.querySelector("#tov-custom-css")?.textContent
    window.innerWidth = 1024
    render(<CustomCSSInjector />)
    expect(styleSheet()).toBeUndefined()

    act(() => appStore.set(customCSSAtom, { customCSS: "a > b { color: red }", mobileCustomCSS: "" }))
    expect(styleSheet()).toBe("a > b { color: red }")

    act(() => {
        // 1023 is the first width that counts as narrow. The mobile style sheet is empty, so the
        // element disappears.
        window.innerWidth = 1023
        window.dispatchEvent(new Event("resize"))
    })
    expect(styleSheet()).toBeUndefined()
})
