/*
 * Runs `stepFailover` against a simulated page and clock. `send` passes in an event, stores the
 * new state and collects the effects; requested changes go to `show`, which renders `page` from
 * `providers` and sends a "page" event in turn, so one call can run through several providers
 * before it returns. `open` has to come first in a test, since it builds `page`. Time stands still
 * except in `pass`, and a request that doesn't finish is modelled by the answer "awaited".
 */
import { beforeEach, expect, test } from "vitest"
import { INITIAL_FAILOVER, stepFailover } from "./failover"
import type { Answer, FailoverEvent, FailoverPage, PageChange } from "./failover-records"

/** The responses of a provider: its episodes, and the servers of each episode. */
interface Provider {
    episodes: Answer<number[]>
    /** The episodes that a repeated request returns. */
    laterEpisodes?: number[]
    servers?: Answer<string[]>
}

const EPISODES = [1, 2, 3]
const GOOD: Provider = { episodes: EPISODES, servers: ["A", "B"] }

let providers: { [id: string]: Provider }
let now: number
let state: typeof INITIAL_FAILOVER
let page: FailoverPage
let error: string | null
let notes: string[]

beforeEach(() => {
    providers = { one: GOOD, two: GOOD }
    now = 0
    // The tests can share the initial state, because a step replaces the state instead of changing
    // it.
    state = INITIAL_FAILOVER
    error = null
    notes = []
})

/**
 * Sends an event, then applies the resulting changes to `page` and reports the new page state, as the real page does.
 */
function send(event: FailoverEvent): void {
    const next = stepFailover(state, event, now)
    // Store the state before calling `show`, because `show` calls `send` again, and that call must
    // start from the new state.
    state = next.state
    let change: PageChange | undefined
    for (const effect of next.effects) {
        if (effect.type === "show-error") error = effect.text
        if (effect.type === "toast") notes.push(effect.text)
        if (effect.type === "refresh") notes.push(`refresh ${effect.key}`)
        if (effect.type === "change") change = { ...change, ...effect.change }
    }
    if (change) show(change)
}

function show({ stream, episodes: listChange, ...change }: PageChange = {}): void {
    // Make a new object, because the state still holds the last one, and the step compares the two
    // to find out what changed.
    page = { ...page, ...change }
    const provider = providers[page.provider ?? ""]
    // A provider without `laterEpisodes` gives the same answer to a repeated request.
    const episodes = (listChange && provider?.laterEpisodes) || provider?.episodes
    const servers = provider?.servers
    const isListed = Array.isArray(episodes) && page.episodeNumber !== null
    page.episodes = episodes
    page.servers = isListed ? servers : undefined
    const listed = Array.isArray(page.servers) ? page.servers : []
    // A server that isn't in the list is replaced by the first one, so a change to provider `two`
    // without a server ends at "A".
    if (listed.length > 0 && !listed.includes(page.server ?? "")) page.server = listed[0] ?? null
    page.hasStream = stream !== "stop" && listed.length > 0
    send({ type: "page", page })
}

const open = (look: Partial<FailoverPage> = {}) => {
    page = { ...INITIAL_FAILOVER.page, candidates: Object.keys(providers), provider: "one", episodeNumber: 1, ...look }
    show()
}
const fail = (reason = "broken") => send({ type: "playback-error", reason })
/**
 * The first failure uses up the source's automatic refresh, so the second one is final for this
 * server.
 */
const failTwice = () => {
    fail()
    answerRefresh(true)
    fail()
}
const answerRefresh = (hasVideos: boolean) => send({ type: "refreshed", key: state.refresh?.key ?? "", hasVideos })
const play = (played: number, isPaused = false, time = played) =>
    send({ type: "player", player: { played, time, isReady: true, isPaused } })
/**
 * One call lets at most one time limit expire, however long it is, because the next limit starts
 * at the new time.
 */
const pass = (seconds: number) => {
    now += seconds * 1000
    send({ type: "clock" })
}
const tryAll = () => send({ type: "try-all" })
const place = () => `${page.provider} ${page.server}`

test("refreshes a failed source once, then shows the error", () => {
    open()
    fail("first")
    expect([error, notes, page.hasStream]).toEqual([null, ["refresh one:A:1"], false])
    answerRefresh(true)
    expect(page.hasStream).toBe(true)
    fail("second")
    expect([error, place()]).toEqual(["second", "one A"])
})

test("ignores a stall if the video has played before", () => {
    open()
    play(3)
    send({ type: "stall", reason: "stalled" })
    pass(100)
    expect([error, notes]).toEqual([null, []])
})

test("shows the error if the refresh takes too long", () => {
    open()
    fail("first")
    pass(60)
    expect([error, state.refresh]).toEqual(["first", null])
})

test("keeps the position of an interrupted video, plays it when the user retries, and doesn't automatically refresh its source again until it has played", () => {
    const place = { currentTime: 400, paused: false }
    open()
    // The video has played for 3 seconds and stands paused at position 400, so both the position
    // and the pause should be kept.
    play(3, true, 400)
    failTwice()
    expect([error, notes, state.nextStart]).toEqual(["broken", ["refresh one:A:1"], { ...place, paused: true }])

    send({ type: "retry" })
    answerRefresh(true)
    // The new stream hasn't jumped to its start position yet.
    play(0, false, 0)
    fail("still broken")
    expect([error, notes.length, state.nextStart]).toEqual(["still broken", 2, place])

    send({ type: "retry" })
    answerRefresh(true)
    // Two seconds of playback allow the source another automatic refresh. The second and third
    // refreshes came from the retries, the fourth comes from the failure below.
    play(2, false, 402)
    fail()
    expect([error, notes.length]).toEqual([null, 4])
    show({ episodeNumber: 2 })
    expect(state.nextStart).toBeNull()
})

test("ignores a refresh that ends after another episode was selected", () => {
    open()
    fail()
    const key = state.refresh?.key ?? ""
    // The new episode changes the key and drops the pending refresh, so the late answer has
    // nothing left to end.
    show({ episodeNumber: 2 })
    send({ type: "refreshed", key, hasVideos: false })
    expect([error, page.hasStream]).toEqual([null, true])
})

// The seconds are sums of time limits. A source gets 15 s, then its refresh another 15 s, which
// makes 30. A video gets 20 s before and 20 s after its refresh, which makes 40. The episode list
// isn't refreshed, so it has a single limit of 15 s.
test.each<[string, Provider, number, string]>([
    ["the episode list doesn't load", { episodes: "awaited" }, 15, "episode list timeout"],
    ["the source doesn't load", { episodes: EPISODES, servers: "awaited" }, 30, "episode source timeout"],
    ["the video doesn't play", GOOD, 40, "playback timeout"],
    ["the source has no videos", { episodes: EPISODES, servers: [] }, 0, "no video sources"],
])("shows an error if %s", (_, provider, seconds, reason) => {
    providers = { one: provider }
    open()
    // Stops one second before the limit, which the `pass(2)` below then crosses.
    while (now < (seconds - 1) * 1000) {
        pass(1)
        expect(error).toBeNull()
        // After its time limit, the stream is refreshed once, and the time limit starts again.
        if (provider === GOOD && state.refresh) answerRefresh(true)
    }
    pass(2)
    // An empty server list starts a refresh at once, and that refresh is still unanswered here.
    if (state.refresh) answerRefresh(false)
    expect(error).toBe(reason)
})

test("accepts a paused stream that shows a frame, also while trying all providers", () => {
    open()
    play(0, true)
    pass(100)
    expect(error).toBeNull()
    tryAll()
    // Starting the trial has cleared the player's snapshot, so the paused frame has to be reported
    // again.
    play(0, true)
    pass(0.5)
    expect(state.trial).not.toBeNull()
    pass(1)
    expect([state.trial, place()]).toEqual([null, "one A"])
})

test.each([
    ["the next server", ["A", "B"], "one B"],
    ["the next provider if there's no other server", ["A"], "two A"],
])("after a failure, trying all providers starts with %s", (_, servers, expected) => {
    providers.one = { episodes: EPISODES, servers }
    open()
    failTwice()
    tryAll()
    expect([place(), error]).toEqual([expected, null])
})

test("tries all providers and servers until a source plays", () => {
    providers = {
        three: { episodes: "failed" },
        one: { episodes: EPISODES, servers: ["A"] },
        two: { episodes: "awaited" },
        four: { episodes: [] },
        five: { episodes: [7] },
        six: { episodes: EPISODES, servers: "awaited" },
        seven: GOOD,
    }
    // The current provider is tried first, so the order is one, three, two, four, five, six,
    // seven.
    open()
    tryAll()
    failTwice()
    expect(page.provider).toBe("two")
    // `two` exceeds its 15 s. `four` has no episodes and `five` lacks episode 1, so both are
    // passed over within the same call.
    pass(16)
    expect(page.provider).toBe("six")
    // The first call ends the wait for the source, the second ends the refresh that follows it.
    pass(16)
    pass(16)
    expect(place()).toBe("seven A")
    failTwice()
    expect(place()).toBe("seven B")
    // Half a second is too little to prove that the source works.
    play(0.5)
    expect(state.trial).not.toBeNull()
    play(1.2)
    expect([state.trial, error]).toEqual([null, null])
})

test.each(["try-all", "retry"] as const)("after the episode list has failed, %s requests it again", (type) => {
    providers.one = { ...GOOD, episodes: "failed", laterEpisodes: EPISODES }
    open()
    send({ type })
    expect([place(), page.hasStream, error]).toEqual(["one A", true, null])
})

test("selects the first episode of the provider that works if the user couldn't select one", () => {
    providers.one = { episodes: [] }
    open({ episodeNumber: null })
    tryAll()
    expect([place(), page.episodeNumber]).toEqual(["two A", 1])
})

test("shows an error if no provider works", () => {
    // `one` has no `laterEpisodes`, so the reload at the start of the trial fails again.
    providers = { one: { episodes: "failed" }, two: { episodes: [] } }
    open()
    tryAll()
    expect([state.trial, error, notes]).toEqual([null, "No working providers found", ["No working providers found"]])
})

test("lets the user stop trying providers, and shows a warning if there are none to try", () => {
    open()
    tryAll()
    send({ type: "cancel" })
    // There's no trial left to stop, so this adds no second message.
    send({ type: "cancel" })
    open({ candidates: [], isDubbed: true })
    tryAll()
    expect([state.trial, notes]).toEqual([null, ["Stopped trying providers", "No dubbed providers available"]])
})
