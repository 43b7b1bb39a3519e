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

/** Plays a video in the native player, with a fake engine that the test controls. */
async function openVideo() {
    const environment = { QUOREL_NATIVE_PLAYER: join(buildFolder, "stand-in/fake-native-player") }
    const started = await startConnected({ environment })
    const { application, run, openAnime, clickButton } = started
    await application.server("PATCH", "/api/v1/settings/path", { path: "mediaPlayer.mpvVortaEnabled", value: true })
    // Reload the page, so that it loads the changed setting.
    const { id } = await application.mainWindow()
    await application.execute("load", id, "app://-/")
    await openAnime()
    await clickButton("Episode 7 / 13")
    /** Describes the frame as the user sees it, after CSS has flipped it. */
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

test("frames are upright, grow with the window even while the video is paused, and are returned to the engine", async () => {
    const { application, run, press, sees } = await openVideo()
    expect(await sees("a playing video", ({ time }) => time > 1)).toMatchObject({ isUpright: true })
    await press("Space", 32)
    await until("the pause", () => run("document.querySelector('[aria-label=Play]') !== null"))
    await until("the last frame", () =>
        run("(({ sent, presented }) => presented.includes(sent))(mpvVortaOrders.pictures())"),
    )
    const { time, width } = await sees("the paused frame", () => true)

    const { id } = await application.mainWindow()
    const view = { width: width * 2, height: 1600, deviceScaleFactor: 1, mobile: false }
    await application.execute("command", id, "Emulation.setDeviceMetricsOverride", view)
    expect(await sees("a larger frame", (picture) => picture.width > width)).toMatchObject({ time, isUpright: true })

    await until("all frames to be returned", () =>
        run("(({ sent, released }) => new Set(released).size === sent)(mpvVortaOrders.pictures())"),
    )
})

test("the application contains the shaders of a preset", async () => {
    const { run, click, clickButton, sees } = await openVideo()
    await sees("a playing video", ({ time }) => time > 1)
    await click("the settings", "document.querySelector('#film [aria-label=Settings]')")
    for (const name of ["Shaders", "Anime4K Preset", "Mode A+A"]) await clickButton(name)
    // The engine gets no shaders at all if one of the preset's files is missing.
    await until("the engine's shaders", () =>
        run("mpvVortaOrders.calls().some(([operation, , paths]) => operation === 'setShaders' && paths.length > 0)"),
    )
})
