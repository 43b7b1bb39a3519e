/*
 * Decides what the page does when an online source fails or doesn't load, without touching the
 * page or the player itself. `stepFailover` takes the last state, one event and the time, and
 * returns the next state with the effects that the caller has to carry out in order. Within a
 * step, `take` applies the event, then `settle` follows up on it until it must wait for the page,
 * an answer or a time limit. After requesting a page change, it holds still until a "page" event
 * arrives. Time limits are checked during a step, so "clock" events are needed when nothing else
 * happens.
 */
import type { PlaybackStart } from "@/core/records/playback-info"
import { onlinestreamFailoverKey } from "../onlinestream-source"
import type {
    FailoverEffect,
    FailoverEvent,
    FailoverPage,
    PageChange,
    PlayerSnapshot,
    ProviderFailoverState,
} from "./failover-records"

/** Time limits in ms. */
const TIME_LIMITS = {
    episodes: 15_000,
    source: 15_000,
    refresh: 15_000,
    playback: 20_000,
    /**
     * While all providers are tried, a stream that has loaded a frame counts as working if it's still paused after this
     * time. The delay gives it time to start automatically.
     */
    pause: 1000,
}

/** Seconds of playback after which a source counts as working. */
const PROOF = 1

export interface FailoverState {
    trial: ProviderFailoverState | null
    /** The error after which the failover gave up, otherwise null. */
    idleFailure: string | null
    /**
     * The refresh under way. `reason` is the failure that caused it and is reported if the refresh
     * finds no videos.
     */
    refresh: { key: string; reason: string } | null
    /** The sources that were refreshed and haven't played since. They aren't refreshed automatically again. */
    refreshedKeys: ReadonlySet<string>
    /**
     * The last snapshot, except that `played` is the highest value reported since the snapshot was
     * last cleared.
     */
    player: PlayerSnapshot
    /** Start position for the next stream of the same episode. */
    nextStart: PlaybackStart | null
    page: FailoverPage
    /** True until the page has rendered a requested change. */
    isPageBehind: boolean
    /**
     * The running time limit. `until` is in ms on the same clock as `now`. The key ties the limit
     * to one source, so another source gets the full time.
     */
    wait: { for: keyof typeof TIME_LIMITS; key: string; until: number } | null
}

const NO_PLAYER: PlayerSnapshot = { played: 0, time: 0, isReady: false, isPaused: true }

export const INITIAL_FAILOVER: FailoverState = {
    trial: null,
    idleFailure: null,
    refresh: null,
    refreshedKeys: new Set(),
    player: NO_PLAYER,
    nextStart: null,
    page: {
        candidates: [],
        isDubbed: false,
        provider: null,
        server: null,
        episodeNumber: null,
        episodes: undefined,
        servers: undefined,
        hasStream: false,
    },
    isPageBehind: false,
    wait: null,
}

/**
 * Handles sources that fail by refreshing each of them once. If the user tries all providers, switches between them and
 * their servers until a source plays.
 */
export function stepFailover(state: FailoverState, event: FailoverEvent, now: number) {
    const step = new FailoverStep(state)
    step.take(event)
    step.settle(now)
    return { state: step.state, effects: step.effects }
}

class FailoverStep {
    readonly effects: FailoverEffect[] = []

    constructor(public state: FailoverState) {}

    take(event: FailoverEvent) {
        switch (event.type) {
            case "page":
                return this.meetPage(event.page)
            case "try-all":
                return this.startTrial()
            case "cancel":
                return this.cancelTrial()
            case "retry":
                return this.retry()
            case "stall":
                // If the video has played before, ignore the stall, because playback may resume.
                return this.state.player.played >= PROOF ? undefined : this.failStream(event.reason)
            case "playback-error":
                return this.failStream(event.reason)
            case "player":
                return this.watchPlayer(event.player)
            case "refreshed":
                return this.endRefresh(event)
        }
    }

    /** Reacts to the current state until nothing is left to do, then sets the next time limit. */
    settle(now: number): void {
        // An expired limit changes the state, which can call for more reactions, so both are
        // repeated. The loop ends because an expired limit is removed and its successor lies in
        // the future.
        do {
            while (!this.state.isPageBehind && this.react());
        } while (this.checkTimeLimit(now))
    }

    /**
     * Takes over a new render and drops what belonged to the old source. The trial is kept,
     * because the changes it requests also change the key.
     */
    private meetPage(page: FailoverPage): void {
        const { page: last, refreshedKeys } = this.state
        this.set({ page, isPageBehind: false })
        // The key doesn't contain the dubbing, so the same key can now mean a source that hasn't
        // been refreshed yet.
        if (page.isDubbed !== last.isDubbed && refreshedKeys.size > 0) this.set({ refreshedKeys: new Set() })
        if (page.episodeNumber !== last.episodeNumber) this.set({ nextStart: null })
        if (keyOf(page) !== keyOf(last)) this.set({ player: NO_PLAYER, idleFailure: null, refresh: null })
        else if (!page.hasStream) this.set({ player: NO_PLAYER })
    }

    private startTrial(): void {
        const { page, idleFailure } = this.state
        const { candidates, provider, server, isDubbed, episodes } = page
        if (candidates.length === 0) {
            this.toast("warning", isDubbed ? "No dubbed providers available" : "No providers available")
            return
        }
        // The current provider is tried first if it's a candidate. With "two" selected, ["one",
        // "two", "three"] becomes ["two", "one", "three"].
        const isFirst = provider !== null && candidates.includes(provider)
        const providers = isFirst ? [provider, ...candidates.filter((id) => id !== provider)] : candidates
        const servers = listServers(page)
        const failed = server === null ? -1 : servers.indexOf(server)
        const trial = { providers, providerIndex: 0, serverIndex: Math.max(failed, 0) }
        const isListFailed = isFirst && episodes === "failed"
        // Skip the server that has just failed. With servers ["A", "B"] and "A" selected, `failed`
        // is 0 and the trial starts at index 1. With ["A"] alone, it starts at the second
        // provider, or at "A" again if there's no other provider. A failed episode list isn't
        // skipped, because it's requested again below.
        if (idleFailure !== null && isFirst && !isListFailed) {
            if (failed >= 0 && failed + 1 < servers.length) trial.serverIndex = failed + 1
            else if (providers.length > 1) Object.assign(trial, { providerIndex: 1, serverIndex: 0 })
        }

        this.log("info", "Trying providers", providers, isDubbed)
        // Without its `refresh` entry, an earlier refresh can no longer affect the trial. The
        // player is cleared so that earlier playback doesn't prove anything.
        this.set({ trial, idleFailure: null, refresh: null, player: NO_PLAYER })
        this.changePage({
            provider: providers[trial.providerIndex],
            stream: "restart",
            ...(isListFailed && { episodes: "reload" }),
        })
    }

    /**
     * Leaves the page as it is: the current stream stays, and a refresh under way continues.
     */
    private cancelTrial(): void {
        if (!this.state.trial) return
        this.set({ trial: null, idleFailure: null })
        this.toast("info", "Stopped trying providers")
    }

    /**
     * Refreshes the source even if that was done before, because the check of `refreshedKeys` is
     * in `failPlayback`, which isn't called here. Without a loaded list and a selected episode
     * there's no source to refresh, so the list is requested instead.
     */
    private retry(): void {
        const { page, idleFailure, nextStart } = this.state
        this.set({ idleFailure: null, nextStart: nextStart && { ...nextStart, paused: false } })
        if (Array.isArray(page.episodes) && page.episodeNumber !== null) {
            this.refresh(idleFailure ?? "episode source error")
        } else {
            this.changePage({ episodes: "reload" })
        }
    }

    private watchPlayer(player: PlayerSnapshot): void {
        const { isPageBehind, page, trial, idleFailure, refreshedKeys } = this.state
        // While a change is pending, the snapshot may still describe the stream that is being
        // replaced.
        if (isPageBehind || !page.hasStream) return
        // Keeps proof of playback if the player starts counting again: 3 followed by 0 stays 3.
        const played = Math.max(player.played, this.state.player.played)
        this.set({ player: { ...player, played } })
        // Ignore positions close to 0, because the stream may not have jumped to its start position yet.
        if (player.time >= PROOF) this.set({ nextStart: { currentTime: player.time, paused: player.isPaused } })
        if (played < PROOF) return
        const key = keyOf(page)
        // The source has played, so it may be refreshed automatically once more if it fails later.
        if (refreshedKeys.has(key)) {
            this.set({ refreshedKeys: new Set([...refreshedKeys].filter((refreshed) => refreshed !== key)) })
        }
        // This also removes an error that is still shown when the video plays after all.
        if (trial || idleFailure !== null) this.succeed()
    }

    private succeed(): void {
        const { trial, page } = this.state
        if (trial) this.log("success", "Found working provider", page.provider, page.server)
        this.set({ trial: null, idleFailure: null })
        this.showError(null)
    }

    /**
     * For errors that the player reports. Time limits and missing sources go straight to
     * `failPlayback`, because they can occur without a stream.
     */
    private failStream(reason: string): void {
        // Ignore errors of a stream that was already removed.
        if (!this.state.isPageBehind && this.state.page.hasStream) this.failPlayback(reason)
    }

    /** Refreshes the source. If that was already done, tries the next server or shows the error. */
    private failPlayback(reason: string): void {
        const { refresh, refreshedKeys, page } = this.state
        // A refresh is already under way, and its result decides what happens next.
        if (refresh) return
        if (page.provider === null || page.episodeNumber === null || refreshedKeys.has(keyOf(page))) {
            this.tryNextServer(reason)
        } else {
            this.refresh(reason)
        }
    }

    /**
     * Stops the stream and requests new videos. Unlike `changePage`, this doesn't wait for a
     * render, so the time limit of the refresh starts in the same step.
     */
    private refresh(reason: string): void {
        const { refreshedKeys, page } = this.state
        const key = keyOf(page)
        this.log("warning", "Refreshing episode source", reason, page.provider, page.server)
        this.set({ refresh: { key, reason }, refreshedKeys: new Set(refreshedKeys).add(key) })
        this.effects.push({ type: "change", change: { stream: "stop" } }, { type: "refresh", key })
        this.showError(null)
    }

    /**
     * Ends a refresh by its answer or by its time limit. An answer with another key belongs to a
     * source that is no longer current and is ignored.
     */
    private endRefresh({ key, hasVideos }: { key: string; hasVideos: boolean }): void {
        const { refresh } = this.state
        if (refresh?.key !== key) return
        // Clear this first: while `refresh` is set, `failPlayback` ignores failures.
        this.set({ refresh: null })
        if (hasVideos) this.changePage({ stream: "restart" })
        else this.tryNextServer(refresh.reason)
    }

    private tryNextServer(reason: string): void {
        const { trial, page } = this.state
        if (!trial) {
            this.set({ idleFailure: reason })
            this.showError(reason)
            return
        }
        const serverIndex = trial.serverIndex + 1
        // Undefined after the last server, and also if the server list hasn't loaded. Both lead to
        // the next provider.
        const server = listServers(page)[serverIndex]
        if (server === undefined) {
            this.tryNextProvider(reason)
            return
        }
        this.log("warning", "Trying next server", reason, server)
        this.set({ trial: { ...trial, serverIndex } })
        this.changePage({ server, stream: "restart" })
    }

    /**
     * Moves the trial on without changing the page. `leadPageToTrial` does that when `settle` next
     * reacts.
     */
    private tryNextProvider(reason: string): void {
        const { trial } = this.state
        if (!trial) return
        const providerIndex = trial.providerIndex + 1
        if (providerIndex < trial.providers.length) {
            this.log("warning", "Trying next provider", reason)
            this.set({ trial: { ...trial, providerIndex, serverIndex: 0 } })
            return
        }
        this.log("warning", "No working provider found", reason)
        // Keeps the last reason in the state, although the user sees a general message.
        this.set({ trial: null, idleFailure: reason })
        this.effects.push({ type: "change", change: { stream: "stop" } })
        this.showError("No working providers found")
        this.toast("error", "No working providers found")
    }

    /** Takes the next step that the current state requires. Returns false if there is none. */
    private react(): boolean {
        const { trial, refresh, idleFailure, page, player } = this.state
        if (trial) return this.leadPageToTrial(trial)
        // These conditions also end the loop in `settle`. During a refresh or after giving up, an
        // empty server list would otherwise count as a new failure again and again.
        if (refresh || idleFailure !== null || player.played >= PROOF) return false
        if (!Array.isArray(page.episodes) || page.episodeNumber === null) return false
        return this.failWithoutSource()
    }

    /**
     * Brings the page to the trial's position in stages: provider, episode list, episode, source,
     * server. A page change ends the pass, so each later stage works with a fresh render.
     */
    private leadPageToTrial(trial: ProviderFailoverState): boolean {
        const { refresh, page } = this.state
        const provider = trial.providers[trial.providerIndex]
        if (page.provider !== provider) {
            // Server names belong to a provider, so the old one is dropped.
            this.changePage({ provider, server: null, stream: "restart" })
            return true
        }

        const { episodes, episodeNumber } = page
        const listFailure = findListFailure(page)
        if (listFailure) {
            this.tryNextProvider(listFailure)
            return true
        }
        if (!Array.isArray(episodes)) return false
        if (episodeNumber === null) {
            // The list has at least one episode here, because an empty one was handled as a
            // failure above.
            this.changePage({ episodeNumber: episodes[0] })
            return true
        }
        if (refresh) return false
        return this.failWithoutSource() || this.leadPageToServer(trial)
    }

    /**
     * Returns true if the source has failed or has no servers. A source that is still loading is
     * left to its time limit.
     */
    private failWithoutSource(): boolean {
        const { servers } = this.state.page
        if (servers === "failed") this.failPlayback("episode source error")
        else if (Array.isArray(servers) && servers.length === 0) this.failPlayback("no video sources")
        else return false
        return true
    }

    private leadPageToServer({ serverIndex }: ProviderFailoverState): boolean {
        const { page } = this.state
        if (!Array.isArray(page.servers)) return false
        // With index 1, servers ["A", "B"] and "A" selected, the page is sent to "B". After its
        // next render the names match and nothing is left to do. An index past the end finishes
        // the provider.
        const server = page.servers[serverIndex]
        if (server === page.server) return false
        if (server === undefined) this.tryNextProvider("servers exhausted")
        else this.changePage({ server, stream: "restart" })
        return true
    }

    /** Returns whether a time limit has expired. */
    private checkTimeLimit(now: number): boolean {
        const { wait: last, page } = this.state
        const awaited = findAwaited(this.state)
        const key = keyOf(page)
        if (!awaited) {
            if (last) this.set({ wait: null })
            return false
        }
        // A limit starts when something new is awaited. Other events don't extend it: a playback
        // limit set at 0 still ends at 20,000 after an event at 5,000.
        if (last?.for !== awaited || last.key !== key) {
            this.set({ wait: { for: awaited, key, until: now + TIME_LIMITS[awaited] } })
            return false
        }
        if (now < last.until) return false
        this.set({ wait: null })
        this.giveUpWaiting(awaited)
        return true
    }

    /**
     * Expiry of "pause" is a success, the others are failures. A source that doesn't load is
     * refreshed first, so without a trial its error appears after 15 + 15 = 30 seconds.
     */
    private giveUpWaiting(awaited: keyof typeof TIME_LIMITS): void {
        const { trial, refresh } = this.state
        if (awaited === "pause") this.succeed()
        else if (awaited === "playback") this.failPlayback("playback timeout")
        else if (awaited === "source") this.failPlayback("episode source timeout")
        else if (awaited === "refresh" && refresh) this.endRefresh({ key: refresh.key, hasVideos: false })
        else if (trial) this.tryNextProvider("episode list timeout")
        else this.tryNextServer("episode list timeout")
    }

    /**
     * Blocks further reactions until the next "page" event, so the page has to send one even if
     * its values stay the same.
     */
    private changePage(change: PageChange): void {
        this.effects.push({ type: "change", change })
        this.showError(null)
        this.set({ isPageBehind: true })
    }

    private showError(text: string | null): void {
        this.effects.push({ type: "show-error", text })
    }

    private toast(level: "info" | "warning" | "error", text: string): void {
        this.effects.push({ type: "toast", level, text })
    }

    private log(level: "info" | "success" | "warning", message: string, ...details: unknown[]): void {
        this.effects.push({ type: "log", level, message, details })
    }

    /**
     * Copies the state, so the object passed to `stepFailover` stays unchanged and values read
     * from it earlier keep their old content.
     */
    private set(change: Partial<FailoverState>): void {
        this.state = { ...this.state, ...change }
    }
}

function keyOf({ provider, server, episodeNumber }: FailoverPage): string {
    return onlinestreamFailoverKey(provider, server, episodeNumber)
}

function listServers({ servers }: FailoverPage): string[] {
    return Array.isArray(servers) ? servers : []
}

/**
 * Returns undefined for a list that is still loading too, so callers must check for an array
 * themselves. A missing selection isn't a failure.
 */
function findListFailure({ episodes, episodeNumber }: FailoverPage): string | undefined {
    if (episodes === "failed") return "episode list error"
    if (!Array.isArray(episodes)) return undefined
    if (episodes.length === 0) return "no episodes"
    return episodeNumber === null || episodes.includes(episodeNumber) ? undefined : "episode not found"
}

/**
 * Finds what the time limit applies to; the order of the checks decides if several things are
 * pending.
 */
function findAwaited({ isPageBehind, trial, idleFailure, refresh, player, page }: FailoverState) {
    if (isPageBehind) return undefined
    if (refresh) return "refresh"
    // Outside a trial, any playback ends the limits. A trial asks for a full second, so a stream
    // stuck at 0.5 can still time out.
    if (!trial && (idleFailure !== null || player.played > 0)) return undefined
    if (page.episodes === "awaited") return "episodes"
    if (!Array.isArray(page.episodes) || page.episodeNumber === null) return undefined
    if (page.servers === "awaited") return "source"
    if (!Array.isArray(page.servers)) return undefined
    // A paused video with a loaded frame is waiting for the user, so it has no limit outside a
    // trial.
    if (player.isReady && player.isPaused) return trial ? "pause" : undefined
    return trial || page.hasStream ? "playback" : undefined
}
