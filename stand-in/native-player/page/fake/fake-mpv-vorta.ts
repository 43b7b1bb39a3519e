/*
 * Builds a `mpvVorta` bridge on simulated engines, together with orders that let a test steer and
 * inspect it. Each bridge operation passes through `obeying`, which records the call, applies the
 * delay, hold or refusal set for it, and then acts on the player. Engines report events to the
 * listeners and ask for a picture when the position changes, which `draw` sends to each flowing
 * presenter. The page's replies arrive as window messages and are collected for the test. All
 * state belongs to one call of `createFakeMpvVorta`, and `end` has to be called to stop the timers
 * and the window listener.
 */
import {
    MPV_VORTA_DEFAULT_OBSERVED,
    MPV_VORTA_SOURCE,
    type MpvVortaBridge,
    type MpvVortaBridgeEvent,
    type MpvVortaNativeEvent,
    type MpvVortaPageMessage,
} from "@/core/records/mpv-vorta"
import type { BridgeOperation } from "../../contract"
import { readDrawnTime } from "./drawn-time"
import { FakeEngine } from "./fake-engine"
import { FakePictures, post } from "./fake-pictures"
import { FAKE_VIDEO, type FakeVideo } from "./fake-video"

interface Player {
    ownerId: string
    engine: FakeEngine
    presenters: Map<string, FakePictures>
}

/**
 * Replaces the native player in tests. The page uses `bridge`, as `window.mpvVorta`, and the test uses `orders`. Videos
 * play in real time, unless the test uses fake timers.
 */
export function createFakeMpvVorta() {
    const listeners = new Set<(event: MpvVortaBridgeEvent) => void>()
    const players = new Map<string, Player>()
    // Each operation called on the bridge with its arguments, in order, including calls that are
    // later held or refused.
    const calls: [BridgeOperation, ...unknown[]][] = []
    const delays = new Map<BridgeOperation, number>()
    const refusals = new Map<BridgeOperation, string>()
    // An entry means that the operation is on hold, even if its list of waiting calls is still
    // empty.
    const held = new Map<BridgeOperation, (() => void)[]>()
    const answered: { presented: number[]; released: number[] } = { presented: [], released: [] }
    // URIs whose loading fails.
    const lost = new Set<string>()
    // Shared by all players and presenters, so no number is used twice. One position drawn for two
    // presenters raises it from 6 to 8.
    let sent = 0
    let video = FAKE_VIDEO

    const tell = (playerId: string, event: MpvVortaNativeEvent) => {
        // Iterates over a copy, because a listener may remove itself while it is called.
        for (const listener of [...listeners]) listener({ playerId, event })
    }
    // Throws for an unknown player, which `obeying` turns into a rejected call.
    const find = (playerId: string) => {
        const player = players.get(playerId)
        if (!player) throw new Error(`mpv-vorta player is not registered for this renderer: ${playerId}`)
        return player
    }
    const findPictures = (playerId: string, presenterId: string) => {
        const pictures = find(playerId).presenters.get(presenterId)
        if (!pictures) throw new Error(`mpv-vorta player has no presenter ${presenterId}`)
        return pictures
    }
    const draw = ({ engine, presenters }: Player) => {
        // Without an open file there is no position to draw, so a presenter started before loading
        // gets its first picture once the file has opened.
        if (engine.time === undefined) return
        for (const pictures of presenters.values()) if (pictures.isFlowing) pictures.send(++sent, engine.time)
    }
    // Does nothing if the player doesn't exist or belongs to another owner, so ending a player
    // twice is harmless.
    const end = (playerId: string, ownerId: string) => {
        const player = players.get(playerId)
        if (player?.ownerId !== ownerId) return
        // Needed besides removing the player, because the engine's timers would otherwise go on
        // sending events under its ID.
        player.engine.destroy()
        players.delete(playerId)
    }

    /** Wraps an operation, so that a test can delay it, hold it or make it fail. */
    const obeying =
        <Args extends unknown[], Result>(operation: BridgeOperation, act: (...args: Args) => Result) =>
        async (...args: Args): Promise<Result> => {
            // Recorded before any waiting, so a test can see a call while it is still held.
            calls.push([operation, ...args])
            const delay = delays.get(operation)
            // A delay of 0 still waits for a timer. The delay is read once, so `restore` doesn't
            // shorten one that has already begun.
            if (delay !== undefined) await new Promise((resolve) => setTimeout(resolve, delay))
            // Looked up after the delay, so a hold that was set in the meantime applies to this
            // call too.
            const waiting = held.get(operation)
            if (waiting) await new Promise<void>((resolve) => waiting.push(resolve))
            // Read last, so a refusal that is set while the call waits still takes effect. An
            // empty message refuses as well.
            const refusal = refusals.get(operation)
            if (refusal !== undefined) throw new Error(refusal)
            return act(...args)
        }

    const bridge: Required<MpvVortaBridge> = {
        onEvent(callback) {
            listeners.add(callback)
            return () => listeners.delete(callback)
        },
        create: obeying("create", (playerId, description, ownerId) => {
            // Creating a player under an ID in use replaces the old one, whose timers would
            // otherwise keep sending events under that ID.
            players.get(playerId)?.engine.destroy()
            // The callback for drawing refers to `player` before it is assigned. That works
            // because the engine doesn't draw while it is being constructed.
            const player: Player = {
                ownerId,
                presenters: new Map(),
                engine: new FakeEngine(
                    description?.options ?? {},
                    (event) => tell(playerId, event),
                    () => draw(player),
                ),
            }
            // Registered before observing, because `observe` reports values at once and a listener
            // may respond by calling the new player.
            players.set(playerId, player)
            for (const name of [...MPV_VORTA_DEFAULT_OBSERVED, ...(description?.observe ?? [])]) {
                player.engine.observe(name)
            }
            return true
        }),
        cancelCreate: obeying("cancelCreate", end),
        destroy: obeying("destroy", end),

        load: obeying("load", (playerId, uri) => find(playerId).engine.load(uri, lost.has(uri) ? undefined : video)),
        play: obeying("play", (playerId) => find(playerId).engine.set("pause", false)),
        pause: obeying("pause", (playerId) => find(playerId).engine.set("pause", true)),
        stop: obeying("stop", (playerId) => find(playerId).engine.stop()),
        seek: obeying("seek", (playerId, seconds, mode) => find(playerId).engine.seek(seconds, mode)),
        setSpeed: obeying("setSpeed", (playerId, speed) => find(playerId).engine.set("speed", speed)),
        setProperty: obeying("setProperty", (playerId, name, value) => find(playerId).engine.set(name, value)),
        getProperty: obeying("getProperty", (playerId, name) => find(playerId).engine.get(name)),
        observeProperty: obeying("observeProperty", (playerId, name) => find(playerId).engine.observe(name)),
        selectTrack: obeying("selectTrack", (playerId, kind, id) => find(playerId).engine.selectTrack(kind, id)),
        command: obeying("command", (playerId, words) => find(playerId).engine.command(words)),
        setShaders: obeying("setShaders", (playerId, paths) => find(playerId).engine.set("glsl-shaders", paths)),

        isVideoFrameReceiverReady: obeying("isVideoFrameReceiverReady", () => true),
        startVideoPresenter: obeying("startVideoPresenter", (playerId, presenterId, size, frameTransport) => {
            const player = find(playerId)
            // Only "cpu" selects the ring. Other values, such as "auto", give video frames, as in
            // the real bridge.
            const way = frameTransport === "cpu" ? "ring" : "video-frame"
            player.presenters.set(presenterId, new FakePictures({ playerId, presenterId }, size, way))
            // Sends the current position at once, since a paused engine wouldn't ask for a picture
            // by itself.
            draw(player)
        }),
        resizeVideoPresenter: obeying("resizeVideoPresenter", (playerId, presenterId, size) => {
            findPictures(playerId, presenterId).resize(size)
            // Redraws, so that a paused video also appears in the new size. All flowing presenters
            // of the player get this picture, not just the resized one.
            draw(find(playerId))
        }),
        suspendVideoPresenter: obeying("suspendVideoPresenter", (playerId, presenterId) => {
            // Only the pictures stop. The engine plays on, so its position and events continue to
            // advance.
            findPictures(playerId, presenterId).isFlowing = false
        }),
        resumeVideoPresenter: obeying("resumeVideoPresenter", (playerId, presenterId) => {
            findPictures(playerId, presenterId).isFlowing = true
            // Shows the present position rather than the pictures missed while suspended.
            draw(find(playerId))
        }),
        stopVideoPresenter: obeying("stopVideoPresenter", (playerId, presenterId) => {
            // Unlike the operations above, this tolerates an unknown player or presenter, so a
            // page can stop a presenter after destroying its player.
            players.get(playerId)?.presenters.delete(presenterId)
        }),
    }

    const hear = ({ data }: MessageEvent<MpvVortaPageMessage & { source?: string }>) => {
        // Other messages also arrive at the window, and their data may be null or have another
        // shape.
        if (data?.source !== MPV_VORTA_SOURCE) return
        if (data.type === "presentation-ack") answered.presented.push(data.frameId)
        else if (data.type === "release-video-frame") answered.released.push(data.frameId)
    }
    window.addEventListener("message", hear)

    // These act at once, aren't recorded among the calls, and aren't subject to delays, holds or
    // refusals themselves.
    const orders = {
        delay: (operation: BridgeOperation, milliseconds: number) => void delays.set(operation, milliseconds),
        /** Makes calls of this operation fail with this message. */
        refuse: (operation: BridgeOperation, message: string) => void refusals.set(operation, message),
        /** Leaves calls of this operation without a response until `restore` is called. */
        hold: (operation: BridgeOperation) => void held.set(operation, held.get(operation) ?? []),
        /** Cancels delays, failures and holds for this operation. */
        restore(operation: BridgeOperation) {
            const waiting = held.get(operation) ?? []
            // Everything is removed before the waiting calls go on, so a call that was both held
            // and refused now succeeds.
            for (const orders of [delays, refusals, held]) orders.delete(operation)
            for (const go of waiting) go()
        },
        /** Changes the content of all files that are loaded from now on. */
        setVideo(changes: Partial<FakeVideo>) {
            // Starts from the default video each time, so changes don't add up: setting only the
            // width after setting a duration of 10 brings back the default duration. A file that
            // is already open keeps its content.
            video = { ...FAKE_VIDEO, ...changes }
        },
        // The `load` call itself still succeeds. The failure follows as an `end-file` event with
        // the reason "error", and `restore` doesn't undo it.
        failToLoad: (uri: string) => void lost.add(uri),
        /** Stops sending frames, and reports to the page that they have stalled. */
        stall(playerId: string) {
            for (const [presenterId, pictures] of find(playerId).presenters) {
                // Stays off until the presenter is resumed or started again. The engine itself
                // plays on.
                pictures.isFlowing = false
                post({ type: "video-presenter-stalled", playerId, presenterId })
            }
        },
        /** Sends an event to the page as if the player's engine had reported it. */
        tell,
        // Copies the list and each entry, so later calls don't alter what a test has already read.
        // The arguments themselves are shared.
        calls: () => calls.map((call) => [...call] as const),
        playerIds: () => [...players.keys()],
        /**
         * The number of frames sent so far, the IDs of the frames that the page has shown, and the IDs of those that it
         * has released.
         */
        pictures: () => ({ sent, presented: [...answered.presented], released: [...answered.released] }),
        /** Reads the position that the canvas or video matching this selector shows, regardless of CSS transforms. */
        readTime(selector: string) {
            const picture = document.querySelector<HTMLCanvasElement | HTMLVideoElement>(selector)
            // Undefined if nothing matches the selector, or if the picture doesn't show a drawn
            // time.
            return picture ? readDrawnTime(picture) : undefined
        },
        /** Ends all players and stops listening to the page. */
        end() {
            // Clearing the map alone would leave the engines' timers running into the next test.
            for (const { engine } of players.values()) engine.destroy()
            players.clear()
            listeners.clear()
            window.removeEventListener("message", hear)
        },
    }

    return { bridge, orders }
}
