/*
 * Runs one engine through the bridge, turning method calls into bridge calls and bridge events
 * into typed events for listeners. The constructor starts creating the engine at once. Commands go
 * through `invoke`, which waits for the creation and for a presenter, so they may be issued right
 * after construction. In the other direction, `receive` filters events by player id, and `follow`
 * turns property changes into events, pause state and media size. Presenters are kept in a set and
 * are told about pause and size changes. After `destroy`, commands reject and incoming events are
 * ignored.
 */
import type {
    MpvVortaBridge,
    MpvVortaBridgeEvent,
    MpvVortaMpvOptions,
    MpvVortaNativeEvent,
    MpvVortaSeekMode,
    MpvVortaTrackKind,
} from "@/core/records/mpv-vorta"
import { MPV_VORTA_DEFAULT_OBSERVED } from "@/core/records/mpv-vorta"
import type { MpvTrack } from "@/core/state/mpv-core"
import { readMediaSize, toFiniteOrNull, toMpvFlag } from "./mpv-values"
import { createMpvVortaId } from "./mpv-vorta-id"
import { emitPropertyEvent, type MpvVortaPlayerEvents } from "./player-events"
import { SeekQueue } from "./seek-queue"
import { MpvVortaVideoPresenter, type VideoPresenterOptions } from "./video-presenter"
import { VortaEventEmitter } from "./vorta-event-emitter"

const DESTROYED = "mpv-vorta player has been destroyed"
/**
 * In milliseconds, as is `PRESENTER_POLL`: a waiting command looks for a ready presenter about
 * every 16 ms, for up to 15 seconds.
 */
const PRESENTER_TIMEOUT = 15_000
const PRESENTER_POLL = 16

export interface MpvVortaPlayerOptions {
    bridge?: MpvVortaBridge
    playerId?: string
    mpv?: MpvVortaMpvOptions
    /** Whether a presenter will show the video. If so, commands wait for it. */
    needsPresenter?: boolean
}

/**
 * In mpv, "no" as a track id switches that kind of track off.
 */
type TrackId = number | "no"
type Events = MpvVortaPlayerEvents

/** Controls one engine. Commands first wait for `awaitPresentationReady`. */
export class MpvVortaPlayer {
    readonly id: string
    private readonly bridge: MpvVortaBridge
    /**
     * New for each instance, even if the caller passes a `playerId` that was used before. It
     * accompanies create, cancelCreate and destroy calls.
     */
    private readonly ownerId = createMpvVortaId()
    private readonly events = new VortaEventEmitter<Events>()
    /**
     * Settles once `isRegistered` is up to date, and rejects if the bridge fails to create the
     * engine.
     */
    private readonly created: Promise<unknown>
    /**
     * Decides how to end the engine: a registered one is stopped and destroyed, otherwise its
     * creation is cancelled.
     */
    private isRegistered = false
    private isDestroyed = false

    private readonly needsPresenter: boolean
    /**
     * A set iterates in insertion order, so the picture-in-picture methods use the oldest
     * presenter that is still attached.
     */
    private readonly presenters = new Set<MpvVortaVideoPresenter>()
    /** Whether any presenter has ever started. */
    private wasPresented = false
    /**
     * The latest failure of a presenter. Commands that are waiting reject with it, but it has no
     * effect while another presenter is ready.
     */
    private presenterError: unknown

    /**
     * Starts as true, so the first `load` or `play` counts as a change and emits `paused`.
     */
    private isPaused = true
    /**
     * Text, start and end arrive as separate property changes, so the latest value of each is kept
     * here and merged.
     */
    private readonly subtitle: Events["subtitle"] = { text: null, start: null, end: null }
    private readonly observed: Set<string>
    private readonly endListening: () => void
    /**
     * Removes the `pagehide` listener when aborted, which happens only at the end of `destroy`.
     */
    private readonly life = new AbortController()
    /**
     * Seeks go through `invoke` as well, so they wait for the presentation like other commands.
     */
    private readonly seeks = new SeekQueue((seconds, mode) =>
        this.invoke((bridge) => bridge.seek(this.id, seconds, mode)),
    )

    constructor({
        bridge = window.mpvVorta,
        playerId = createMpvVortaId(),
        mpv,
        needsPresenter = false,
    }: MpvVortaPlayerOptions = {}) {
        if (!bridge) throw new Error("window.mpvVorta is not available: install the native player's bridge first")
        this.bridge = bridge
        this.id = playerId
        this.needsPresenter = needsPresenter
        // Listens before `create` is called, so that events sent during the creation are received.
        this.endListening = bridge.onEvent((event) => this.receive(event))
        this.observed = new Set([...MPV_VORTA_DEFAULT_OBSERVED, ...(mpv?.observe ?? [])])
        // Only an explicit false means that the engine wasn't registered. A bridge that resolves
        // to undefined counts as a success.
        this.created = bridge.create(playerId, mpv, this.ownerId).then((isRegistered) => {
            this.isRegistered = isRegistered !== false
        })
        // Avoids an unhandled rejection. Each command awaits `created` and so reports the failure.
        this.created.catch(() => {})
        window.addEventListener("pagehide", () => this.handlePageHide(), { signal: this.life.signal })
    }

    on<Name extends keyof Events>(name: Name, listener: (payload: Events[Name]) => void): () => void {
        return this.events.on(name, listener)
    }

    load(uri: string): Promise<unknown> {
        this.setPausedState(false)
        // Clears the size of the previous video in the presenters. The new one arrives later with
        // `video-params`.
        this.updateMediaSize(null)
        return this.invoke((bridge) => bridge.load(this.id, uri))
    }

    play(): Promise<unknown> {
        this.setPausedState(false)
        return this.invoke((bridge) => bridge.play(this.id))
    }

    pause(): Promise<unknown> {
        this.setPausedState(true)
        return this.invoke((bridge) => bridge.pause(this.id))
    }

    setPaused(isPaused: boolean): Promise<unknown> {
        return isPaused ? this.pause() : this.play()
    }

    stop(): Promise<unknown> {
        this.setPausedState(true)
        this.updateMediaSize(null)
        return this.invoke((bridge) => bridge.stop(this.id))
    }

    async seek(seconds: number, mode: MpvVortaSeekMode = "absolute+exact"): Promise<void> {
        // Rejects immediately after `destroy`, before the seek reaches the queue.
        this.checkAlive()
        await this.seeks.seek(seconds, mode)
    }

    setSpeed(speed: number): Promise<unknown> {
        return this.invoke((bridge) => bridge.setSpeed(this.id, speed))
    }

    /** `volume` is in percent. */
    setVolume(volume: number): Promise<unknown> {
        // Only the lower end is limited: -5 becomes 0, while 130 is passed on unchanged.
        return this.setProperty("volume", Math.max(0, volume))
    }

    setMute(isMuted: boolean): Promise<unknown> {
        return this.setProperty("mute", isMuted)
    }

    selectTrack(kind: MpvVortaTrackKind, trackId: TrackId): Promise<unknown> {
        return this.invoke((bridge) => bridge.selectTrack(this.id, kind, trackId))
    }

    setProperty(name: string, value: unknown): Promise<unknown> {
        return this.invoke((bridge) => bridge.setProperty(this.id, name, value))
    }

    getProperty(name: string): Promise<unknown> {
        return this.invoke((bridge) => bridge.getProperty(this.id, name))
    }

    async observeProperty(name: string): Promise<void> {
        if (this.observed.has(name)) return
        // Recorded before the wait in `invoke`, so that overlapping calls for the same name send a
        // single request.
        this.observed.add(name)
        await this.invoke((bridge) => bridge.observeProperty(this.id, name))
    }

    runCommand(name: string, ...words: (string | number)[]): Promise<unknown> {
        return this.invoke((bridge) => bridge.command(this.id, [name, ...words]))
    }

    async setShaders(paths: string[]): Promise<void> {
        this.checkAlive()
        if (this.bridge.setShaders) {
            await this.invoke((bridge) => bridge.setShaders?.(this.id, [...paths]))
            return
        }
        // Without `setShaders` on the bridge, the list is cleared and then filled one path at a
        // time. Each command is awaited to keep the shaders in order. An empty `paths` just clears
        // the list.
        await this.runCommand("change-list", "glsl-shaders", "clr", "")
        for (const path of paths) await this.runCommand("change-list", "glsl-shaders", "append", path)
    }

    async getTracks(): Promise<MpvTrack[]> {
        const tracks = await this.getProperty("track-list")
        return Array.isArray(tracks) ? tracks : []
    }

    createVideoPresenter(options: VideoPresenterOptions = {}): MpvVortaVideoPresenter {
        this.checkAlive()
        // Forgets the failure of an earlier presenter, which would otherwise reject commands that
        // wait for this one.
        this.presenterError = undefined
        const presenter = new MpvVortaVideoPresenter(options, {
            bridge: this.bridge,
            playerId: this.id,
            ready: this.created,
            // Only the first start matters here. From then on, `awaitPresentationReady` lets
            // commands continue after the timeout instead of rejecting them.
            onStarted: () => {
                if (this.wasPresented) return
                this.presenterError = undefined
                this.wasPresented = true
            },
            onDestroy: () => this.presenters.delete(presenter),
            onError: (error) => {
                this.presenterError = error
            },
            onPip: (enabled) => this.events.emit("pip", { enabled }),
            onDrops: ({ queue, browser }) => {
                this.events.emit("frameDrops", { name: "presenter-queue-drops", value: queue })
                this.events.emit("frameDrops", { name: "presenter-browser-drops", value: browser })
            },
        })
        // `setPausedState` reports only changes, so a new presenter has to be given the current
        // state.
        presenter.setPlaybackPaused(this.isPaused)
        this.presenters.add(presenter)
        return presenter
    }

    async enterPip(): Promise<void> {
        this.checkAlive()
        const [presenter] = this.presenters
        if (!presenter) throw new Error("No video presenter is attached to this player")
        await presenter.enterPip()
    }

    async exitPip(): Promise<void> {
        this.checkAlive()
        // Unlike `enterPip`, this does nothing if there is no presenter.
        const [presenter] = this.presenters
        await presenter?.exitPip()
    }

    /**
     * Waits until a presenter can show the video. Without a presenter, it waits only if `needsPresenter` is true.
     * Rejects if a presenter fails, or if the first one doesn't start in time.
     */
    async awaitPresentationReady(): Promise<void> {
        await this.created
        // Wait for the next task, in case the page creates a presenter right after it receives the player.
        if (!this.wasPresented && this.presenters.size === 0) await pause(0)
        // With `needsPresenter` false and no presenter, commands continue at once. As soon as one
        // is attached, they wait until at least one is ready, whatever `needsPresenter` says.
        const isReady = () =>
            this.presenters.size === 0
                ? !this.needsPresenter
                : [...this.presenters].some((each) => each.presentationReady)
        const end = performance.now() + PRESENTER_TIMEOUT
        // Also ends when the player is destroyed. `invoke` then checks again and rejects the
        // command.
        while (!isReady() && !this.isDestroyed) {
            if (this.presenterError) throw this.presenterError
            if (performance.now() > end) {
                // After a first start, a presenter that is slow to become ready, such as a
                // replacement, delays commands but doesn't make them fail.
                if (this.wasPresented) return
                throw new Error("mpv-vorta video presenter did not attach before playback commands")
            }
            await pause(PRESENTER_POLL)
        }
    }

    async destroy(): Promise<void> {
        if (this.isDestroyed) return
        // Set before the first await, so that a second call returns at once and waiting commands
        // stop.
        this.isDestroyed = true
        this.endListening()
        this.events.clear()
        // The engine may still be in creation, in which case the bridge is asked to cancel it, if
        // it supports that.
        const cancelled = this.isRegistered ? undefined : this.bridge.cancelCreate?.(this.id, this.ownerId)
        this.seeks.drop()
        // Stop playback first, because destroying the presenters takes a while and the sound would continue until then.
        if (this.isRegistered) this.bridge.stop(this.id).catch(() => {})
        await Promise.allSettled([...this.presenters].map((presenter) => presenter.destroy()))
        // Waits for the creation to settle even after cancelling, because it may still succeed and
        // set `isRegistered`. The next line then destroys that engine too.
        await Promise.allSettled([cancelled, this.created])
        if (this.isRegistered) await this.bridge.destroy(this.id, this.ownerId).catch(() => {})
        // Comes last, so that a page unloading during the steps above still reaches
        // `handlePageHide`.
        this.life.abort()
    }

    /** Destroys the engine immediately, because the page is unloading and the sound would otherwise continue. */
    private handlePageHide(): void {
        const ended = this.isRegistered
            ? this.bridge.destroy(this.id, this.ownerId)
            : this.bridge.cancelCreate?.(this.id, this.ownerId)
        ended?.catch(() => {})
    }

    private async invoke(call: (bridge: MpvVortaBridge) => unknown): Promise<unknown> {
        // Checked before and after the wait, because the player can be destroyed while a command
        // waits for its presenter.
        this.checkAlive()
        await this.awaitPresentationReady()
        this.checkAlive()
        return call(this.bridge)
    }

    private checkAlive(): void {
        if (this.isDestroyed) throw new Error(DESTROYED)
    }

    private receive({ playerId, event }: MpvVortaBridgeEvent): void {
        // The bridge's events carry a player id, and those for other players are skipped.
        if (playerId !== this.id || this.isDestroyed) return
        const { type, name, value, error, reason } = event
        this.events.emit("raw", event)
        // The engine's own message takes precedence. A failed `end-file` emits `error` first and
        // then `ended`.
        const failure = error || describeFailure(event)
        if (failure) this.events.emit("error", { message: failure })
        if (type === "property-change" && name) this.follow(name, value)
        else if (type === "end-file") this.events.emit("ended", { reason, error, value })
        else if (["file-loaded", "playback-restart", "shutdown"].includes(type))
            this.events.emit("state", { state: type })
    }

    private follow(name: string, value: unknown): void {
        // Emitted for any property, including those without an event of their own. The lines below
        // handle the properties that change the player's state.
        this.events.emit("property", { name, value })
        emitPropertyEvent((event, payload) => this.events.emit(event, payload), name, value)
        // If a command has already set this state, the engine's confirmation changes nothing and
        // emits no second `paused` event.
        if (name === "pause") this.setPausedState(toMpvFlag(value))
        if (name === "video-params") this.updateMediaSize(readMediaSize(value))
        if (name === "sub-text") this.followSubtitle({ text: typeof value === "string" && value ? value : null })
        if (name === "sub-start") this.followSubtitle({ start: toFiniteOrNull(value) })
        if (name === "sub-end") this.followSubtitle({ end: toFiniteOrNull(value) })
    }

    private followSubtitle(change: Partial<Events["subtitle"]>): void {
        // Emits a copy, so that a payload kept by a listener doesn't change later. For example,
        // after the text "Hi", a `sub-start` of 12.5 emits the text "Hi" with start 12.5 and the
        // end known so far.
        this.events.emit("subtitle", { ...Object.assign(this.subtitle, change) })
    }

    /**
     * Updates the presenters and emits a `paused` event. Commands call this before the engine has confirmed the change.
     */
    private setPausedState(isPaused: boolean): void {
        if (isPaused === this.isPaused) return
        this.isPaused = isPaused
        for (const presenter of this.presenters) presenter.setPlaybackPaused(isPaused)
        this.events.emit("paused", { paused: isPaused })
    }

    private updateMediaSize(size: ReturnType<typeof readMediaSize>): void {
        for (const presenter of this.presenters) presenter.updateMediaSize(size)
    }
}

/** Returns a message for failures that the engine reports without one. */
function describeFailure({ type, reason }: MpvVortaNativeEvent): string | undefined {
    // `destroy` stops listening first, so a shutdown that it causes isn't reported as a failure.
    if (type === "shutdown") return "The native player has ended unexpectedly"
    if (type === "end-file" && reason === "error") return "The native player can't play this video"
}

/**
 * A timer in milliseconds, unrelated to pausing playback. Even 0 lets other pending tasks run
 * first.
 */
function pause(duration: number): Promise<void> {
    return new Promise((resolve) => setTimeout(resolve, duration))
}
