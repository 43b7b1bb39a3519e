import { join } from "node:path"
import { expect, test } from "vitest"
import { until } from "../tools/running-application"
import { buildFolder } from "./start-application"
import { startConnected } from "./start-connected"

const PICTURE = "[data-mpv-vorta-video-canvas]"

interface Picture {
    time: number
    isUpright: boolean
    width: number
}

/** A film in the native player's screen, from an engine that obeys the test. */
async function openFilm() {
    const environment = { QUOREL_NATIVE_PLAYER: join(buildFolder, "stand-in/fake-native-player") }
    const started = await startConnected({ environment })
    const { application, run, openAnime, clickButton } = started
    await application.server("PATCH", "/api/v1/settings/path", { path: "mediaPlayer.mpvVortaEnabled", value: true })
    // A page loaded anew draws nothing before it has the server's settings.
    const { id } = await application.mainWindow()
    await application.order("load", id, "app://-/")
    await openAnime()
    await clickButton("Episode 7 / 13")
    /** As the user sees it: the element turns what the engine sends. */
    const look = () =>
        run<Picture | undefined>(`(() => {
            const canvas = document.querySelector("${PICTURE}")
            const picture = canvas && mpvVortaOrders.readTime("${PICTURE}")
            if (!picture) return undefined
            const isTurned = new DOMMatrix(getComputedStyle(canvas).transform).d < 0
            return { time: picture.time, isUpright: picture.isUpright !== isTurned, width: canvas.width }
        })()`)
    const sees = (what: string, isMeant: (picture: Picture) => boolean) =>
        until(what, async () => {
            const picture = await look()
            return picture && isMeant(picture) && picture
        })
    return { ...started, sees }
}

test("pictures are upright, sharp in every size also while paused, and go back to the engine", async () => {
    const { application, run, press, sees } = await openFilm()
    expect(await sees("a moving picture", ({ time }) => time > 1)).toMatchObject({ isUpright: true })
    await press("Space", 32)
    await until("the pause", () => run("document.querySelector('[aria-label=Play]') !== null"))
    await until("the last picture", () =>
        run("(({ sent, presented }) => presented.includes(sent))(mpvVortaOrders.pictures())"),
    )
    const { time, width } = await sees("it", () => true)

    const { id } = await application.mainWindow()
    const view = { width: width * 2, height: 1600, deviceScaleFactor: 1, mobile: false }
    await application.order("command", id, "Emulation.setDeviceMetricsOverride", view)
    expect(await sees("a larger picture", (picture) => picture.width > width)).toMatchObject({ time, isUpright: true })

    await until("all pictures back", () =>
        run("(({ sent, released }) => new Set(released).size === sent)(mpvVortaOrders.pictures())"),
    )
})

test("a preset's shaders come with the application", async () => {
    const { run, click, clickButton, sees } = await openFilm()
    await sees("a moving picture", ({ time }) => time > 1)
    await click("the settings", "document.querySelector('#film [aria-label=Settings]')")
    for (const name of ["Shaders", "Anime4K Preset", "Mode A+A"]) await clickButton(name)
    // It is given none while one of the preset's shaders is missing.
    await until("the engine's shaders", () =>
        run("mpvVortaOrders.calls().some(([operation, , paths]) => operation === 'setShaders' && paths.length > 0)"),
    )
})
