import { act, fireEvent, render } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { getPlayableTrailerId, TrailerEmbed, type TrailerEmbedProps } from "./trailer-embed"

afterEach(() => vi.unstubAllGlobals())

async function showTrailer(props: Partial<TrailerEmbedProps> = {}) {
    const { container } = await act(async () => render(<TrailerEmbed trailerId="a-b_C" {...props} />))
    return container.querySelector("webview")
}

test.each([
    { modes: {}, source: "a-b_C" },
    { modes: { isBanner: true }, source: "banner_a-b_C" },
    { modes: { isCompact: true, isBanner: true }, source: "compact_a-b_C" },
])("plays $source in the desktop application", async ({ modes, source }) => {
    vi.stubGlobal("desktopBridge", { localServer: { getPort: async () => 4100 } })
    const events = { onLoad: vi.fn(), onError: vi.fn() }
    const view = await showTrailer({ ...modes, ...events })
    expect(view?.getAttribute("src")).toBe(`http://127.0.0.1:4100/player/${source}`)

    if (view) fireEvent(view, new Event("did-finish-load"))
    expect(events.onLoad).toHaveBeenCalledOnce()
    expect(events.onError).not.toHaveBeenCalled()
    if (view) fireEvent(view, new Event("did-fail-load"))
    expect(events.onError).toHaveBeenCalledOnce()
})

test("renders nothing in a browser, or if the desktop application's local server isn't running", async () => {
    expect(await showTrailer()).toBeNull()
    vi.stubGlobal("desktopBridge", { localServer: { getPort: () => Promise.reject(new Error("no server")) } })
    expect(await showTrailer()).toBeNull()
})

test("returns no ID for trailers on websites other than YouTube", () => {
    expect(getPlayableTrailerId({ id: "abc", site: "youtube" })).toBe("abc")
    expect(getPlayableTrailerId({ id: "abc" })).toBe("abc")
    expect(getPlayableTrailerId({ id: "abc", site: "dailymotion" })).toBeUndefined()
    expect(getPlayableTrailerId(null)).toBeUndefined()
})
