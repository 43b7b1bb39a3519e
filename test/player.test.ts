import { expect, test } from "vitest"
import { type RunningApplication, until } from "../tools/running-application"
import { LIGHTHOUSE, startConnected } from "./start-connected"

const positionOn = async (application: RunningApplication) => {
    const { data } = (await application.server("GET", "/api/v1/continuity/history")) as {
        data: Record<number, { episodeNumber: number; currentTime: number }>
    }
    return data[LIGHTHOUSE]
}

test("an episode plays, goes on in a corner of the window, and the next one follows", async () => {
    const { application, run, press, playing, click, clickButton, openAnime } = await startConnected()
    await openAnime()
    await clickButton("Episode 7 / 13")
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

test("an online stream that comes in segments plays in the page, and a change of the server keeps the moment", async () => {
    const { run, press, playing, clickButton, openAnime } = await startConnected()
    const chooseServer = async (name: string) => {
        await run("document.querySelector('[role=combobox][aria-label=Server]').focus()")
        await press("ArrowDown", 40)
        await until(`${name} in the list`, () =>
            run<boolean>(`(() => {
                const option = [...document.querySelectorAll("[role=option]")].find((each) => each.textContent === "${name}")
                option?.focus()
                return !!option && document.activeElement === option
            })()`),
        )
        await press("Enter", 13)
    }
    await openAnime()
    await clickButton("Online streaming")
    const whole = await playing("a whole file")
    await chooseServer("Lighthouse")
    await playing("segments", ({ source }) => source.startsWith("blob:"))

    await run("document.querySelector('video').currentTime = 900")
    await playing("segments from the middle", ({ time }) => time > 900)
    await chooseServer("Harbour")
    const { time } = await playing("the whole file again", ({ source }) => source === whole.source)
    expect(time).toBeGreaterThan(895)
})
