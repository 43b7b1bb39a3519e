/*
 * Checks which navigations get a view transition and which ones scroll to the top. The tests call
 * the function directly with a change built from two addresses, so no router is involved.
 * Scrolling is stubbed, and the tests set `scrollY` themselves.
 */
import type { ParsedLocation } from "@tanstack/react-router"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { getRouteViewTransitionTypes } from "./route-view-transitions"

const ROUTE = ["tov-quorel-route"]

function change(from: string | undefined, to: string) {
    const [fromLocation, toLocation] = [from, to].map((address) => {
        if (address === undefined) return undefined
        // The base address only makes relative addresses parseable, and its host is dropped.
        const { pathname, search, hash } = new URL(address, "http://client")
        return { pathname, searchStr: search, hash } as ParsedLocation
    })
    if (!toLocation) throw new Error("A navigation needs a destination")
    return getRouteViewTransitionTypes({
        fromLocation,
        toLocation,
        pathChanged: fromLocation?.pathname !== toLocation.pathname,
        hrefChanged: from !== to,
        hashChanged: fromLocation?.hash !== toLocation.hash,
    })
}

// The stub records calls without moving the page, so `scrollY` keeps the value that a test has
// set.
beforeEach(() => {
    vi.spyOn(window, "scrollTo").mockReturnValue()
})

afterEach(() => {
    vi.restoreAllMocks()
    document.body.replaceChildren()
    window.scrollY = 0
})

test.each([
    ["/", "/manga", ROUTE],
    ["/settings?tab=ui", "/settings?tab=manga", ROUTE],
    ["/settings?tab=ui#a", "/settings?tab=manga#b", ROUTE],
    ["/settings", "/settings", false],
    ["/settings#a", "/settings#b", false],
    ["/", "/mediastream?id=1", false],
    ["/webview", "/", false],
    [undefined, "/manga", false],
])("returns the transition types for a navigation from %s to %s", (from, to, types) => {
    expect(change(from, to)).toEqual(types)
})

test("scrolls to the top for another page, but not for another tab of the same page", () => {
    // One pixel beyond the limit of 8, so scrolling is allowed.
    window.scrollY = 9
    change("/settings?tab=ui", "/settings?tab=manga")
    change("/entry?id=1&episode=3", "/entry?id=1")
    expect(window.scrollTo).not.toHaveBeenCalled()
    // The path stays the same here, but the entry ID changes.
    change("/entry?id=1", "/entry?id=2")
    change("/manga", "/")
    expect(window.scrollTo).toHaveBeenCalledTimes(2)

    // Exactly at the limit, which doesn't count as scrolled, so the count stays at 2.
    window.scrollY = 8
    change("/", "/manga")
    expect(window.scrollTo).toHaveBeenCalledTimes(2)
})

test("skips the transition while the native player is on the page", () => {
    // Any element will do, because the code looks only for the `data-mpv-vorta-video` attribute,
    // even if it's empty.
    const video = document.createElement("canvas")
    video.dataset.mpvVortaVideo = ""
    document.body.append(video)
    expect(change("/", "/manga")).toBe(false)
})
