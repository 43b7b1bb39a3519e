/*
 * Saves a screenshot of one page of the built application as an image file. It checks the command
 * line, starts the application, sets the size of the main window's page, opens the route and waits
 * until the page has settled before taking the picture. The application is stopped even if one of
 * these steps fails.
 */
import { writeFile } from "node:fs/promises"
import { dirname } from "node:path"
import { RunningApplication } from "./running-application"
import { ensureChromium } from "./web-engine"

const [route, file, size = "1440x900"] = process.argv.slice(2)
/**
 * A size in another format leaves `width` and `height` undefined, so the check below prints the
 * usage and exits with code 2.
 */
const [, width, height] = /^(\d+)x(\d+)$/.exec(size) ?? []
if (!route?.startsWith("/") || !file || !width || !height) {
    console.error(
        "npm run look -- ROUTE FILE [WIDTHxHEIGHT], for example: npm run look -- /settings settings.png 390x844",
    )
    process.exit(2)
}

/**
 * Resolves when the page has loaded its fonts and visible images, and hasn't changed for half a second. Some pages
 * change all the time, so the promise resolves at the latest ten seconds after the client has loaded.
 */
const SETTLED = `new Promise((resolve) => {
    const isLoading = () =>
        !document.getElementById("root")?.hasChildNodes() || document.querySelector("[alt='Loading...']")
    const visible = (image) => image.getBoundingClientRect().top < innerHeight
    let timer, limit
    const settle = async () => {
        await document.fonts.ready
        if (!isLoading() && [...document.images].every((image) => image.complete || !visible(image))) resolve()
        else restart()
    }
    const restart = () => {
        clearTimeout(timer)
        timer = setTimeout(settle, 500)
        if (!isLoading()) limit ??= setTimeout(resolve, 10_000)
    }
    new MutationObserver(restart).observe(document, { subtree: true, childList: true, characterData: true })
    restart()
})`

ensureChromium()
/**
 * No user data folder is passed, so each run starts with a new temporary one, which is deleted
 * after the application exits.
 */
const application = await RunningApplication.start({ buildFolder: dirname(import.meta.dirname) })
try {
    const { id } = await application.mainWindow()
    // The size is set before the page loads, so that the page is laid out for it from the start.
    await application.execute("command", id, "Emulation.setDeviceMetricsOverride", {
        width: Number(width),
        height: Number(height),
        deviceScaleFactor: 1,
        mobile: false,
    })
    await application.execute("load", id, `app://-${route}`)
    await application.execute("run", id, SETTLED)
    await writeFile(file, Buffer.from(await application.execute("shot", id), "base64"))
} finally {
    // Without this, a failed step would leave the application running.
    await application.stop()
}
