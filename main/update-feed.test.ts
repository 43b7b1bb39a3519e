/*
 * Checks which update feed results from the channel, the reported GitHub status and the user's own
 * URL. Requests go to a mocked `net.fetch`, and the feed URLs come from stubbed environment
 * variables.
 */
import { net } from "electron"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { mainLog } from "./log"
import { chooseUpdateFeed } from "./update-feed"

// Hoisted above the imports, because `update-feed` reads both variables once, when it's loaded.
vi.hoisted(() => {
    vi.stubEnv("VITE_DEFAULT_UPDATE_FEED_URL", "https://code.example/latest")
    vi.stubEnv("VITE_UPDATE_SERVICE_URL", "https://updates.example")
})
vi.mock("electron", () => ({ app: {}, net: { fetch: vi.fn() } }))

const DEFAULT = { url: "https://code.example/latest", allowPrerelease: false }
const STABLE = { url: "https://updates.example/api/updates/stable/", allowPrerelease: false }
const NIGHTLY = { url: "https://updates.example/api/updates/nightly/", allowPrerelease: true }

/**
 * Creates a new response for each request, since a response body can be read only once.
 */
const answerStatus = (status: unknown) => vi.mocked(net.fetch).mockImplementation(async () => Response.json(status))

beforeEach(() => {
    answerStatus({ status: "up" })
    vi.spyOn(mainLog, "warn").mockReturnValue()
})
afterEach(() => {
    vi.stubEnv("UPDATES_URL", undefined)
    vi.restoreAllMocks()
})

// The service's feed overrides the default one, but exists just for the two "tovarin" channels.
// While GitHub is down, the fallback replaces the preferred channel: an empty one becomes
// "tovarin" and selects the stable feed, while "unknown" has no service feed and leaves the
// default. A reply without a status, such as "no record", counts as up.
test.each([
    ["github", { status: "up", fallback: "tovarin" }, DEFAULT],
    ["something else", { status: "up" }, DEFAULT],
    ["tovarin", { status: "up" }, STABLE],
    ["tovarin_nightly", "no record", NIGHTLY],
    ["tovarin_nightly", { status: "down", fallback: "tovarin" }, STABLE],
    ["github", { status: "down", fallback: "" }, STABLE],
    ["tovarin", { status: "down", fallback: "unknown" }, DEFAULT],
])("selects the feed for channel %s and GitHub status %o", async (channel, status, feed) => {
    answerStatus(status)
    expect(await chooseUpdateFeed(channel)).toEqual(feed)
})

test("ignores a GitHub status that fails to load or takes more than five seconds", async () => {
    // The body reports an outage, but must be ignored because of the error code.
    vi.mocked(net.fetch).mockImplementation(async () => Response.json({ status: "down" }, { status: 500 }))
    expect(await chooseUpdateFeed("github")).toEqual(DEFAULT)

    // Returns a signal that has already been aborted, so the test doesn't wait five seconds. If
    // the signal weren't passed to `fetch`, the mock would report an outage and the stable feed
    // would be chosen.
    const timeout = vi.spyOn(AbortSignal, "timeout").mockImplementation(() => AbortSignal.abort())
    vi.mocked(net.fetch).mockImplementation(async (_url, init) => {
        init?.signal?.throwIfAborted()
        return Response.json({ status: "down" })
    })
    expect(await chooseUpdateFeed("github")).toEqual(DEFAULT)
    expect(timeout).toHaveBeenCalledWith(5000)
})

// A valid URL is normalized, which puts the host in lower case and adds the final slash. An empty
// one is skipped without a warning, and a rejected one leaves the service's feed in place.
test.each([
    ["https://Mirror.example", "https://mirror.example/", undefined],
    ["", STABLE.url, undefined],
    ["http://mirror.example/", STABLE.url, "http://mirror.example/: update feeds must use https"],
    ["mirror", STABLE.url, "mirror: Invalid URL"],
])("uses the user's own feed URL only if it's valid and uses HTTPS: %j", async (address, url, complaint) => {
    vi.stubEnv("UPDATES_URL", address)
    expect(await chooseUpdateFeed("tovarin")).toEqual({ url, allowPrerelease: false })
    expect(vi.mocked(mainLog.warn).mock.calls).toEqual(
        complaint ? [[`[Quorel] Ignoring update feed URL ${complaint}`]] : [],
    )
})

test("a build without feed URLs doesn't request GitHub's status, and uses only the user's own feed", async () => {
    // Makes the import below load the module again, so that it reads the changed variables.
    vi.resetModules()
    vi.stubEnv("VITE_DEFAULT_UPDATE_FEED_URL", "")
    vi.stubEnv("VITE_UPDATE_SERVICE_URL", undefined)
    // Discards requests recorded earlier, so that the last expectation covers this test alone.
    vi.mocked(net.fetch).mockClear()
    const { chooseUpdateFeed } = await import("./update-feed")
    expect(await chooseUpdateFeed("tovarin")).toBeUndefined()
    vi.stubEnv("UPDATES_URL", "https://mirror.example/")
    expect(await chooseUpdateFeed("tovarin")).toEqual({ url: "https://mirror.example/", allowPrerelease: false })
    expect(net.fetch).not.toHaveBeenCalled()
})
