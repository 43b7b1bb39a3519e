import { MPV_VORTA_DEFAULT_OBSERVED } from "@/core/records/mpv-vorta"
import type { Answer, EngineMessage, EngineOperations, EngineRequest } from "../contract"
import { Engine } from "./engine"
import { FrameServer } from "./frame-server"

/** Intervals in ms at which the engine is checked for new frames and events. */
const PICTURE_PACE = 3
const EVENT_PACE = 10

let engine: Engine
let pictures: FrameServer

const TRACK_PROPERTIES = { audio: "aid", subtitle: "sid", video: "vid" }

const operations: EngineOperations = {
    create({ observe = [], ...description }) {
        engine = new Engine(description)
        pictures = new FrameServer(engine)
        for (const name of new Set([...MPV_VORTA_DEFAULT_OBSERVED, ...observe])) engine.observe(name)
        setInterval(() => pictures.update(), PICTURE_PACE)
        setInterval(reportEvents, EVENT_PACE)
    },
    load: (uri) => engine.command("loadfile", uri),
    play: () => engine.set("pause", false),
    pause: () => engine.set("pause", true),
    stop: () => engine.command("stop"),
    seek: (seconds, mode) => engine.command("seek", seconds, mode),
    setSpeed: (speed) => engine.set("speed", speed),
    setProperty: (name, value) => engine.set(name, value),
    getProperty: (name) => engine.get(name),
    observeProperty: (name) => engine.observe(name),
    selectTrack: (kind, id) => engine.set(TRACK_PROPERTIES[kind], id),
    command: (words) => engine.command(...words),
    setShaders(paths) {
        if (paths.length > 0) throw new Error("Only the real native player supports shaders, not its stand-in")
    },
    startVideoPresenter: (presenterId, size, origin) => pictures.start(presenterId, size, origin),
    countTaken: (presenterId) => pictures.countTaken(presenterId),
    resizeVideoPresenter: (presenterId, size) => pictures.change(presenterId, { size }),
    suspendVideoPresenter: (presenterId) => pictures.change(presenterId, { isFlowing: false }),
    resumeVideoPresenter: (presenterId) => pictures.change(presenterId, { isFlowing: true }),
    stopVideoPresenter: (presenterId) => pictures.stop(presenterId),
}

function reportEvents() {
    const events = [...engine.events()]
    for (const { name, value } of events) {
        if (name === "time-pos") pictures.time = typeof value === "number" ? value : undefined
    }
    if (events.length > 0) tell({ events })
}

const tell = (message: EngineMessage) => process.send?.(message)

async function answer({ operation, args }: EngineRequest): Promise<Answer> {
    try {
        return { value: await (operations[operation] as (...args: unknown[]) => unknown)(...args) }
    } catch (error) {
        return { error: error instanceof Error ? error.message : String(error) }
    }
}

process.on("message", async (request: EngineRequest) => tell({ id: request.id, ...(await answer(request)) }))
process.on("disconnect", () => process.exit())
