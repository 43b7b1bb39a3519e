import { mkdtemp, readFile, rm, writeFile } from "node:fs/promises"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { expect, onTestFinished, test } from "vitest"
import { openLibmpv } from "../stand-in/native-player/engine/libmpv"
import { until } from "../tools/running-application"
import { processesOf, startApplication } from "./start-application"

const HEVC_VIDEO = join(import.meta.dirname, "../stand-in/server/video/sample/hevc.mkv")

const testWithLibmpv = test.skipIf(!hasLibmpv())

function hasLibmpv() {
    try {
        return Boolean(openLibmpv())
    } catch {
        return false
    }
}

/** Runs in the page. `play` creates a player and loads a video; `seen` collects the resulting events and frames. */
const PAGE = `
    const seen = { events: [], pictures: [] }
    mpvVorta.onEvent(({ playerId, event }) => seen.events.push({ playerId, ...event }))
    window.addEventListener("message", ({ source, data }) => {
        if (source !== window || data.source !== "mpv-vorta") return
        if (data.type !== "video-frame") return
        const { playerId, timePos, frame } = data
        seen.pictures.push({ playerId, time: timePos, width: frame.codedWidth, height: frame.codedHeight })
        frame.close()
    })
    window.seen = seen
    window.play = async (video, id = "player", owner = "owner", description = {}) => {
        await mpvVorta.create(id, description, owner)
        await mpvVorta.startVideoPresenter(id, "presenter", { width: 320, height: 180, scaleFactor: 1 }, "auto")
        await mpvVorta.load(id, video)
    }`

async function startWithPage(environment: Record<string, string> = {}) {
    const application = await startApplication({ environment })
    const { id } = await application.mainWindow()
    await until("the bridge", () =>
        application.evaluate(id, "'mpvVorta' in window && document.readyState === 'complete'"),
    )
    const run = <Value>(code: string) => application.execute("run", id, `(async () => { ${code} })()`) as Promise<Value>
    await run(PAGE)
    const sees = (what: string, isSeen: string) => until(what, () => run<boolean>(`return ${isSeen}`))
    const engines = () => processesOf(application).filter((line) => line.includes("engine.cjs"))
    return { application, run, sees, engines }
}

test("if libmpv is missing, creating a player fails with an error that explains what to do", async () => {
    const { run, engines } = await startWithPage({ LIBMPV: "/nowhere/libmpv.so" })
    expect(await run("return mpvVorta.create('player', {}, 'owner').catch(({ message }) => message)")).toBe(
        "libmpv was not found. Install it, or choose VideoCore in the playback settings.",
    )
    await until("all engines to exit", async () => engines().length === 0)
})

testWithLibmpv("plays a 10-bit HEVC episode, and updates the frame while the video is paused", async () => {
    const { application, run, sees } = await startWithPage()
    const { data: files } = (await until("the server", () =>
        application.server("GET", "/api/v1/library/local-files").catch(() => undefined),
    )) as { data: { path: string; name: string }[] }
    const { path = "" } = files.find(({ name }) => name.includes("10-bit HEVC")) ?? {}
    // The page always uses port 43211 for the server. In tests, the native player replaces it with the actual port.
    const address = `http://127.0.0.1:43211/api/v1/directstream/stream?path=${encodeURIComponent(path)}`
    await run(`await play(${JSON.stringify(address)})`)
    await sees("a playing video", "seen.pictures.some(({ time }) => time > 0.2)")

    await run(`
        await mpvVorta.pause("player")
        await mpvVorta.seek("player", 1213, "absolute+exact")`)
    await sees("the frame at the new position", "seen.pictures.at(-1).time === 1213")
    await run(`await mpvVorta.resizeVideoPresenter("player", "presenter", { width: 640, height: 360, scaleFactor: 2 })`)
    await sees("a sharper frame", "seen.pictures.at(-1).width === 640 && seen.pictures.at(-1).time === 1213")

    await run(`
        await mpvVorta.load("player", ${JSON.stringify(HEVC_VIDEO)})
        await mpvVorta.play("player")`)
    await sees("the next video playing", "(({ time }) => time > 0.2 && time < 40)(seen.pictures.at(-1))")
})

testWithLibmpv("plays a video despite invalid settings, and writes both logs", async () => {
    const folder = await mkdtemp(join(tmpdir(), "quorel-mpv-"))
    onTestFinished(() => rm(folder, { recursive: true }))
    const [config = "", mpvLog = "", ownLog = ""] = ["mpv.conf", "mpv.log", "own.log"].map((name) => join(folder, name))
    await writeFile(config, "vo=gpu\nno-such-option=yes\nthis is nonsense\nvolume=30\n")
    const { run, sees } = await startWithPage({ MPV_VORTA_MPV_LOG_FILE: mpvLog, MPV_VORTA_NATIVE_LOG_FILE: ownLog })
    const description = JSON.stringify({ options: { "no-such-option": "1" }, config: { files: [config] } })
    await run(`await play(${JSON.stringify(HEVC_VIDEO)}, "player", "owner", ${description})`)
    await sees("a frame", "seen.pictures.length > 0")
    expect(await run("return mpvVorta.getProperty('player', 'volume')")).toBe(30)
    // Set a property that has another name in older versions of libmpv, and one that doesn't exist.
    await run(`
        await mpvVorta.setProperty("player", "sub-outline-size", 2)
        await mpvVorta.setProperty("player", "no-such-property", 2)`)
    expect(await readFile(mpvLog, "utf8")).toContain(HEVC_VIDEO)
    expect(await readFile(ownLog, "utf8")).toContain("no-such-property")
})

testWithLibmpv("a new player replaces the one with the same ID, and no engines are left behind", async () => {
    const { application, run, sees, engines } = await startWithPage()
    const video = JSON.stringify(HEVC_VIDEO)
    await run(`
        await play(${video}, "player", "first")
        await play(${video}, "player", "second")
        await mpvVorta.pause("player")
        seen.events.length = 0
        await mpvVorta.destroy("player", "first")`)
    await until("one engine", async () => engines().length === 1)
    expect(await run("return mpvVorta.getProperty('player', 'pause')")).toBe(true)
    expect(await run("return seen.events.filter(({ type, error }) => error || type === 'shutdown')")).toEqual([])
    await run(`
        await Promise.all(Array.from({ length: 10 }, async (_, index) => {
            const creation = mpvVorta.create("player", {}, "quick" + index).catch(() => {})
            await mpvVorta.cancelCreate("player", "quick" + index)
            await creation
        }))
        await mpvVorta.destroy("player", "second")`)
    await until("all engines to exit", async () => engines().length === 0)
    await run(`await play(${video}, "player", "third")`)
    await sees("a frame", "seen.pictures.length > 0")
    const { id } = await application.mainWindow()
    await application.execute("load", id, "app://-/")
    await until("the previous page's engine to exit", async () => engines().length === 0)
})

testWithLibmpv("reports that an engine has crashed, and the next player works", async () => {
    const { run, sees, engines } = await startWithPage()
    await run(`await play(${JSON.stringify(HEVC_VIDEO)})`)
    await sees("a frame", "seen.pictures.length > 0")
    process.kill(Number.parseInt(engines()[0] ?? "", 10), "SIGKILL")
    await sees("the engine's shutdown event", "seen.events.some(({ type }) => type === 'shutdown')")
    expect(await run("return mpvVorta.play('player').catch(({ message }) => message)")).toBe(
        "mpv-vorta player is not registered for this renderer",
    )
    await run(`
        seen.pictures.length = 0
        await play(${JSON.stringify(HEVC_VIDEO)}, "player", "next")`)
    await sees("another frame", "seen.pictures.length > 0")
})
