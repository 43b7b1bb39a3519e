import { beforeEach, expect, test } from "vitest"
import { INITIAL_FAILOVER, stepFailover } from "./failover"
import type { Answer, FailoverEvent, FailoverPage, PageChange } from "./failover-records"

/** What a provider answers: its episodes, and the servers of each. */
interface Provider {
    episodes: Answer<number[]>
    /** When it is asked again. */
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
    state = INITIAL_FAILOVER
    error = null
    notes = []
})

/** Plays the page's part: it does what it is told, and shows itself again after that. */
function send(event: FailoverEvent): void {
    const next = stepFailover(state, event, now)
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
    page = { ...page, ...change }
    const provider = providers[page.provider ?? ""]
    const episodes = (listChange && provider?.laterEpisodes) || provider?.episodes
    const servers = provider?.servers
    const isListed = Array.isArray(episodes) && page.episodeNumber !== null
    page.episodes = episodes
    page.servers = isListed ? servers : undefined
    const listed = Array.isArray(page.servers) ? page.servers : []
    if (listed.length > 0 && !listed.includes(page.server ?? "")) page.server = listed[0] ?? null
    page.hasStream = stream !== "stop" && listed.length > 0
    send({ type: "page", page })
}

const open = (look: Partial<FailoverPage> = {}) => {
    page = { ...INITIAL_FAILOVER.page, candidates: Object.keys(providers), provider: "one", episodeNumber: 1, ...look }
    show()
}
const fail = (reason = "broken") => send({ type: "playback-error", reason })
const failTwice = () => {
    fail()
    answerRefresh(true)
    fail()
}
const answerRefresh = (hasVideos: boolean) => send({ type: "refreshed", key: state.refresh?.key ?? "", hasVideos })
const play = (played: number, isPaused = false, time = played) =>
    send({ type: "player", player: { played, time, isReady: true, isPaused } })
const pass = (seconds: number) => {
    now += seconds * 1000
    send({ type: "clock" })
}
const tryAll = () => send({ type: "try-all" })
const place = () => `${page.provider} ${page.server}`

test("a source that fails is asked for anew, then the failure is shown", () => {
    open()
    fail("first")
    expect([error, notes, page.hasStream]).toEqual([null, ["refresh one:A:1"], false])
    answerRefresh(true)
    expect(page.hasStream).toBe(true)
    fail("second")
    expect([error, place()]).toEqual(["second", "one A"])
})

test("a film that has played may wait", () => {
    open()
    play(3)
    send({ type: "stall", reason: "stalled" })
    pass(100)
    expect([error, notes]).toEqual([null, []])
})

test("a film that breaks off goes on at the same second, from a source that is asked for anew once", () => {
    const place = { currentTime: 400, paused: false }
    open()
    play(3, false, 400)
    failTwice()
    expect([error, notes, state.place]).toEqual(["broken", ["refresh one:A:1"], place])

    send({ type: "retry" })
    answerRefresh(true)
    // The film has yet to go to its place.
    play(0, false, 0)
    fail("still broken")
    expect([error, notes.length, state.place]).toEqual(["still broken", 2, place])

    send({ type: "retry" })
    answerRefresh(true)
    play(2, false, 402)
    fail()
    expect([error, notes.length]).toEqual([null, 4])
    show({ episodeNumber: 2 })
    expect(state.place).toBeNull()
})

test("an answer that comes after a change of the episode is not for the new one", () => {
    open()
    fail()
    const key = state.refresh?.key ?? ""
    show({ episodeNumber: 2 })
    send({ type: "refreshed", key, hasVideos: false })
    expect([error, page.hasStream]).toEqual([null, true])
})

test.each<[string, Provider, number, string]>([
    ["a list", { episodes: "awaited" }, 15, "episode list timeout"],
    ["a source", { episodes: EPISODES, servers: "awaited" }, 30, "episode source timeout"],
    ["a picture", GOOD, 40, "playback timeout"],
    ["videos", { episodes: EPISODES, servers: [] }, 0, "no video sources"],
])("without %s, the page says so", (_, provider, seconds, reason) => {
    providers = { one: provider }
    open()
    while (now < (seconds - 1) * 1000) {
        pass(1)
        expect(error).toBeNull()
        // A picture that doesn't come is waited for twice.
        if (provider === GOOD && state.refresh) answerRefresh(true)
    }
    pass(2)
    if (state.refresh) answerRefresh(false)
    expect(error).toBe(reason)
})

test("a stream that shows its picture and is paused has not failed; in a trial it has been found", () => {
    open()
    play(0, true)
    pass(100)
    expect(error).toBeNull()
    tryAll()
    play(0, true)
    pass(0.5)
    expect(state.trial).not.toBeNull()
    pass(1)
    expect([state.trial, place()]).toEqual([null, "one A"])
})

test.each([
    ["the next server", ["A", "B"], "one B"],
    ["the next provider when there is no other server", ["A"], "two A"],
])("after a failure, a trial begins with %s", (_, servers, expected) => {
    providers.one = { episodes: EPISODES, servers }
    open()
    failTwice()
    tryAll()
    expect([place(), error]).toEqual([expected, null])
})

test("a trial passes all that fails and ends with the first source that plays", () => {
    providers = {
        three: { episodes: "failed" },
        one: { episodes: EPISODES, servers: ["A"] },
        two: { episodes: "awaited" },
        four: { episodes: [] },
        five: { episodes: [7] },
        six: { episodes: EPISODES, servers: "awaited" },
        seven: GOOD,
    }
    open()
    tryAll()
    failTwice()
    expect(page.provider).toBe("two")
    pass(16)
    expect(page.provider).toBe("six")
    pass(16)
    pass(16)
    expect(place()).toBe("seven A")
    failTwice()
    expect(place()).toBe("seven B")
    play(0.5)
    expect(state.trial).not.toBeNull()
    play(1.2)
    expect([state.trial, error]).toEqual([null, null])
})

test.each(["try-all", "retry"] as const)("after one failed list, %s asks the provider again", (type) => {
    providers.one = { ...GOOD, episodes: "failed", laterEpisodes: EPISODES }
    open()
    send({ type })
    expect([place(), page.hasStream, error]).toEqual(["one A", true, null])
})

test("a trial in which nothing plays says so", () => {
    providers = { one: { episodes: "failed" }, two: { episodes: [] } }
    open()
    tryAll()
    expect([state.trial, error, notes]).toEqual([null, "No working providers found", ["No working providers found"]])
})

test("a trial can be called off, and needs providers", () => {
    open()
    tryAll()
    send({ type: "cancel" })
    send({ type: "cancel" })
    open({ candidates: [], isDubbed: true })
    tryAll()
    expect([state.trial, notes]).toEqual([null, ["Stopped trying providers", "No dubbed providers available"]])
})
