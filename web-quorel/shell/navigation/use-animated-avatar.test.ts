/*
 * Tests how the animated avatar's URL is derived and when the hook switches to it. No image is
 * requested, because the test replaces the browser's Image and fires the load event itself.
 */
import { act, renderHook } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { getAnimatedAvatarUrl, useAnimatedAvatar } from "./use-animated-avatar"

const AVATARS = "https://s4.anilist.co/file/anilistcdn/user/avatar"

// The undefined cases are a URL that is already a GIF, an unsupported extension, a path outside
// the avatars, a host that merely ends in the same letters, and a relative address.
test.each([
    [`${AVATARS}/medium/b1-x.PNG`, `${AVATARS}/large/b1-x.gif`],
    [`${AVATARS}/large/b1-x.jpeg`, `${AVATARS}/large/b1-x.gif`],
    [`${AVATARS}/large/b1-x.gif`, undefined],
    [`${AVATARS}/large/b1-x.svg`, undefined],
    ["https://s4.anilist.co/file/anilistcdn/media/large/b1.png", undefined],
    [`https://notanilist.co/file/anilistcdn/user/avatar/large/b1.png`, undefined],
    ["/avatar.png", undefined],
])("finds the animated avatar for %s: %s", (still, animated) => {
    expect(getAnimatedAvatarUrl(still)).toBe(animated)
})

test("shows the still avatar until the animated one has loaded", () => {
    const images: HTMLImageElement[] = []
    // Collects each image that the hook creates, so that the test decides when it loads.
    vi.stubGlobal("Image", function (this: HTMLImageElement) {
        images.push(this)
    })
    const { result } = renderHook(() => useAnimatedAvatar({ large: `${AVATARS}/large/b1-x.png` }))
    expect(result.current).toBe(`${AVATARS}/large/b1-x.png`)
    act(() => images[0]?.onload?.(new Event("load")))
    expect(result.current).toBe(`${AVATARS}/large/b1-x.gif`)
    vi.unstubAllGlobals()
})
