import { type RunningApplication, until } from "../tools/running-application"
import { startApplication } from "./start-application"

/** ID of an anime of which the user has watched six episodes. Its next episodes are in the library. */
export const LIGHTHOUSE = 1001

interface ShownVideo {
    source: string
    time: number
    isPlaying: boolean
}

/** Starts the application, waits until its startup is complete, and returns functions that act as the user. */
export async function startConnected(options?: Parameters<typeof startApplication>[0]) {
    const application = await startApplication(options)
    return { application, ...(await untilConnected(application)) }
}

export async function untilConnected(application: RunningApplication) {
    const { id } = await application.mainWindow()
    const run = <Value>(code: string) => application.evaluate(id, code) as Promise<Value>
    await until("a connected client", async () => {
        const messages = application.server("GET", "/stand-in/messages").catch(() => undefined)
        return application.output.includes("Startup finalized") && (await messages) !== undefined
    })
    // Users can't do anything before they see the window, and videos don't start in a hidden one.
    await until("a visible window", async () => (await application.mainWindow()).visible)
    const press = async (key: string, windowsVirtualKeyCode: number) => {
        for (const type of ["rawKeyDown", "keyUp"]) {
            const parameters = { type, key, code: key, windowsVirtualKeyCode }
            await application.execute("command", id, "Input.dispatchKeyEvent", parameters)
        }
    }
    const playing = (what: string, isMeant: (video: ShownVideo) => boolean = () => true) =>
        until(what, async () => {
            const video = await run<ShownVideo>(`(({ src, currentTime, paused, readyState }) => ({
                source: src,
                time: currentTime,
                isPlaying: !paused && readyState > 2 && currentTime > 0,
            }))(document.querySelector("video") ?? {})`)
            return video.isPlaying && isMeant(video) && video
        })
    const click = (what: string, find: string) =>
        until(what, () => run<boolean>(`(() => { const found = ${find}; found?.click(); return !!found })()`))
    const clickButton = (text: string) =>
        click(
            text,
            `[...document.querySelectorAll("button, [role=button]")].find((each) => each.textContent.includes("${text}"))`,
        )
    const openAnime = async () => {
        await click("the anime", `document.querySelector('a[href*="entry?id=${LIGHTHOUSE}"]')`)
        await until("the anime's page", () =>
            run("!!document.querySelector('[data-media-page-header-entry-details-title-container]')"),
        )
        // Wait for the connection, because the server opens the player by sending a message to the page.
        await until("the connection to the server", async () => !(await application.shows(id, "Connecting...")))
    }
    return { id, run, press, playing, click, clickButton, openAnime }
}
