import { afterEach, expect, test, vi } from "vitest"
import { isChrome, isMobile, isSafari } from "./browser-checks"

afterEach(() => {
    vi.unstubAllGlobals()
})

const MAC_SAFARI = "Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 Version/18.0 Safari/605.1.15"

test.each([
    ["a Mac", MAC_SAFARI, "Apple Computer, Inc.", 0, { mobile: false, safari: true, chrome: false }],
    [
        "a tablet that claims to be a Mac",
        MAC_SAFARI,
        "Apple Computer, Inc.",
        5,
        { mobile: true, safari: true, chrome: false },
    ],
    ["a phone", "Linux; Android 15 Chrome/140 Mobile", "Google Inc.", 5, { mobile: true, safari: false, chrome: true }],
    ["a touch laptop", "Windows NT 10.0 Chrome/140", "Google Inc.", 10, { mobile: false, safari: false, chrome: true }],
    ["a television", "Linux; Tizen 8.0", "Apple Computer, Inc.", 0, { mobile: false, safari: false, chrome: false }],
])("identifies %s", (_, userAgent, vendor, maxTouchPoints, expected) => {
    vi.stubGlobal("navigator", { userAgent, vendor, maxTouchPoints })
    expect({ mobile: isMobile(), safari: isSafari(), chrome: isChrome() }).toEqual(expected)
})
