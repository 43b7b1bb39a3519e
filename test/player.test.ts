import { expect, test } from "vitest"
import { type RunningApplication, until } from "../tools/running-application"
import { startApplication } from "./start-application"

/** The user has seen six episodes, and has the next ones in the library. */
const LIGHTHOUSE = 1001

interface Film {
    source: string
    time: number
    isPlaying: boolean
}

async function startConnected() {
    const application = await startApplication()
    const { id } = await application.mainWindow()
    const run = <Value>(code: string) => application.look(id, code) as Promise<Value>
    await until("a connected client", async () => {
        const messages = application.server("GET", "/stand-in/messages").catch(() => undefined)
        return application.output.includes("Startup finalized") && (await messages) !== undefined
    })
    const press = async (key: string, windowsVirtualKeyCode: number) => {
        for (const type of ["rawKeyDown", "keyUp"]) {
            const parameters = { type, key, code: key, windowsVirtualKeyCode }
            await application.order("command", id, "Input.dispatchKeyEvent", parameters)
        }
    }
    const playing = (what: string, isMeant: (film: Film) => boolean = () => true) =>
        until(what, async () => {
            const film = await run<Film>(`(({ src, currentTime, paused, readyState }) => ({
                source: src,
                time: currentTime,
                isPlaying: !paused && readyState > 2 && currentTime > 0,
            }))(document.querySelector("video") ?? {})`)
            return film.isPlaying && isMeant(film) && film
        })
    return { application, run, press, playing }
}

const positionOn = async (application: RunningApplication) => {
    const { data } = (await application.server("GET", "/api/v1/continuity/history")) as {
        data: Record<number, { episodeNumber: number; currentTime: number }>
    }
    return data[LIGHTHOUSE]
}

test("an episode plays, goes on in a corner of the window, and the next one follows", async () => {
    const { application, run, press, playing } = await startConnected()
    const click = (what: string, find: string) =>
        until(what, () => run<boolean>(`(() => { const found = ${find}; found?.click(); return !!found })()`))
    await click("the anime", `document.querySelector('a[href*="entry?id=${LIGHTHOUSE}"]')`)
    await until("its page", () =>
        run("!!document.querySelector('[data-media-page-header-entry-details-title-container]')"),
    )
    await click(
        "the seventh episode",
        "[...document.querySelectorAll('button, [role=button]')].find((each) => each.textContent.includes('Episode 7 / 13'))",
    )
    const first = await playing("the film")

    await click("the button for subtitles", "document.querySelector('[aria-label=Subtitles]')")
    const chosen = "document.querySelector('[data-vc-element=menu] [aria-pressed=true]')?.textContent"
    await until("the chosen subtitles", async () => (await run<string | undefined>(chosen))?.includes("English"))
    await press("Escape", 27)
    await until("a closed menu", async () => !(await run(chosen)))

    await run(`(() => {
        window.film = document.querySelector("video")
        film.jumps = 0
        film.addEventListener("seeking", () => film.jumps++)
        film.addEventListener("emptied", () => film.jumps++)
    })()`)
    const { time } = await playing("the film")
    await press("Escape", 27)
    await until("a small film", () => run("film.getBoundingClientRect().width < innerWidth / 2"))
    await playing("the same film", (film) => film.time > time + 1)
    expect(await run("[document.querySelector('video') === film, film.jumps]")).toEqual([true, 0])

    await run("film.currentTime = film.duration - 2")
    await playing("the next film", ({ source }) => source !== first.source)
    const position = await until("its position", async () => {
        const position = await positionOn(application)
        return position?.episodeNumber === 8 && position
    })
    expect(position.currentTime).toBeLessThan(1000)
})
