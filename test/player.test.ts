/*
 * Drives the running client through its video player: episodes, mini-player, torrent and online
 * streams, and the handling of clicks and keys when several layers overlap. `startConnected()`
 * supplies the helpers, and the tests read their results from the page's `video` element or from
 * the server. Steps build on one another within a test, so a source or time noted early is
 * compared with a later one.
 */
import { createHash } from "node:crypto"
import { expect, test } from "vitest"
import { type RunningApplication, until } from "../tools/running-application"
import { LIGHTHOUSE, startConnected } from "./start-connected"

/**
 * Asks the server, not the page, so a result shows that the position was really saved. Callers
 * must expect undefined as long as the history has no entry for this key.
 */
const positionOn = async (application: RunningApplication) => {
    const { data } = (await application.server("GET", "/api/v1/continuity/history")) as {
        data: Record<number, { episodeNumber: number; currentTime: number }>
    }
    return data[LIGHTHOUSE]
}

test("plays an episode, continues it in the mini-player, and then plays the next one and a torrent stream", async () => {
    const { application, run, press, playing, click, clickButton, openAnime } = await startConnected()
    await openAnime()
    await clickButton("Episode 7 / 13")
    const first = await playing("the video")

    await click("the button for subtitles", "document.querySelector('[aria-label=Subtitles]')")
    // The text of the pressed menu entry, or undefined without an open menu. The same expression
    // therefore shows first that English is chosen and then that Escape has closed the menu.
    const chosen = "document.querySelector('[data-vc-element=menu] [aria-pressed=true]')?.textContent"
    await until("the chosen subtitles", async () => (await run<string | undefined>(chosen))?.includes("English"))
    await press("Escape", 27)
    await until("a closed menu", async () => !(await run(chosen)))

    // Keeps the element itself and counts events that a seek or a reload of the source would fire.
    // Moving to the mini-player must cause neither.
    await run(`(() => {
        window.video = document.querySelector("video")
        video.jumps = 0
        video.addEventListener("seeking", () => video.jumps++)
        video.addEventListener("emptied", () => video.jumps++)
    })()`)
    // Read after the listeners are attached, as the starting point for the check that playback
    // goes on in the small player. From a time of 5, for instance, the video has to get beyond 6.
    const { time } = await playing("the video")
    await press("Escape", 27)
    await until("a small video", () => run("video.getBoundingClientRect().width < innerWidth / 2"))
    await playing("the same video", (video) => video.time > time + 1)
    // The identity check matters as well as the count: a newly created `video` element would leave
    // the old element's counter at 0.
    expect(await run("[document.querySelector('video') === video, video.jumps]")).toEqual([true, 0])

    // Lets the episode run out by itself within two seconds of playback. This must follow the
    // check of `jumps`, because the assignment fires `seeking` too.
    await run("video.currentTime = video.duration - 2")
    await playing("the next video", ({ source }) => source !== first.source)
    // The history may still lack an entry or name episode 7, so this waits for episode 8 and then
    // hands on the whole entry.
    const position = await until("its saved position", async () => {
        const position = await positionOn(application)
        return position?.episodeNumber === 8 && position
    })
    expect(position.currentTime).toBeLessThan(1000)

    // Notes the second episode's source, since the torrent stream below has to differ from this
    // one and not from `first`.
    const { source } = await playing("the next video")
    await press("Escape", 27)
    await clickButton("Torrent streaming")
    // The selector ends up inside a double-quoted string, so it must not contain double quotes
    // itself.
    const onTorrentPage = (selector: string) => `document.querySelector("[data-torrent-stream-page] ${selector}")`
    await click("the switch for auto-select", onTorrentPage("[role=switch]"))
    await click("the episode", onTorrentPage("[data-episode-card]"))
    await playing("a torrent stream", (video) => video.source !== source)
})

test("plays a segmented online stream from a password-protected server, and keeps the position and speed when the source changes", async () => {
    const password = "lamp"
    const { application, id, run, press, playing, clickButton, openAnime } = await startConnected({
        environment: { STAND_IN_PASSWORD: password },
    })
    await until("the password page", () => application.shows(id, "Password required"))
    // The client's storage holds the password's SHA-256 digest in hexadecimal, wrapped in double
    // quotes as a JSON string. The page is then loaded again so that it starts with this token.
    const token = createHash("sha256").update(password).digest("hex")
    await run(`localStorage.setItem("tov-server-auth-token", '"${token}"')`)
    await application.execute("load", id, "app://-/")
    // Works the list by keyboard: ArrowDown on the focused box opens it, and Enter takes the
    // focused option. The name has to match the option's text exactly.
    const chooseServer = async (name: string) => {
        await run("document.querySelector('[role=combobox][aria-label=Server]').focus()")
        await press("ArrowDown", 40)
        // Focuses the option and checks that it really holds the focus, trying again otherwise,
        // because Enter goes to whatever is focused.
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
    await run("document.querySelector('video').playbackRate = 1.5")
    await chooseServer("Lighthouse")
    // A `blob:` address means that the page feeds the video itself, unlike the source noted in
    // `whole`.
    await playing("segments", ({ source }) => source.startsWith("blob:"))

    await run("document.querySelector('video').currentTime = 900")
    // The seek alone sets the time to 900, so a larger value proves that playback has resumed
    // there.
    await playing("segments from the middle", ({ time }) => time > 900)
    await chooseServer("Harbour")
    const { time } = await playing("the whole file again", ({ source }) => source === whole.source)
    // Allows the new source to resume up to five seconds early: 897 passes, while a restart from 0
    // fails.
    expect(time).toBeGreaterThan(895)
    expect(await run("document.querySelector('video').playbackRate")).toBe(1.5)
})

test("clicks and keys reach whatever is in front: the page, the mini-player, or an overlay above both", async () => {
    const { application, id, run, press, playing, click, clickButton, openAnime } = await startConnected()
    // Sends mouse input to a point in the window instead of calling `click()` on an element, so
    // whatever is in front there receives it. The point lies at 90% of the width and half the
    // height: an element from x 100 with a width of 200 is pressed at 280. A missing element or a
    // width of 0 gives a falsy value, so the wait goes on.
    const pressAt = async (what: string, find: string, clickCount = 1) => {
        const { x, y } = await until(what, () =>
            run<{ x: number; y: number } | undefined>(`(() => {
                const { x, y, width, height } = (${find})?.getBoundingClientRect() ?? {}
                return width && { x: x + width * 0.9, y: y + height / 2 }
            })()`),
        )
        for (const type of ["mouseMoved", "mousePressed", "mouseReleased"]) {
            const parameters = { type, x, y, button: "left", clickCount }
            await application.execute("command", id, "Input.dispatchMouseEvent", parameters)
        }
    }
    const isMenuThere = () => run<boolean>("!!document.querySelector('[role=menu]')")
    const openMenu = async () => {
        await run("document.querySelector('[aria-label=\"More actions\"]').focus()")
        await press("ArrowDown", 40)
        await until("the menu", isMenuThere)
        // The menu listens for clicks outside it only after a timeout of 0.
        await run("new Promise((resolve) => setTimeout(resolve, 0))")
    }
    // A video still in transition does not count as small, since its size and place could change
    // before the next press.
    const isSmall = () =>
        run<boolean>(`(() => {
            const isOnItsWay = document.documentElement.hasAttribute("data-vc-miniplayer-view-transition")
            return !isOnItsWay && document.querySelector("video").getBoundingClientRect().width < innerWidth / 2
        })()`)

    await openAnime()
    await clickButton("Episode 7 / 13")
    const { source } = await playing("the video")
    await press("Escape", 27)
    await until("a small video", isSmall)

    await openMenu()
    // The card lies beside the open menu, so this press may close the menu but must not start the
    // episode. The unchanged source below confirms that.
    await pressAt("an episode beside the menu", "document.querySelector('[data-episode-card]')")
    await until("no menu", async () => !(await isMenuThere()))
    await playing("the same video", (video) => video.source === source)

    await openMenu()
    // Unlike the card, the mini-player must react to a press while the menu is open, so here the
    // video pauses.
    await pressAt("the video beside the menu", "document.querySelector('video')")
    await until("a paused video", () => run("document.querySelector('video').paused"))
    await click("its button", "document.querySelector('[aria-label=\"Close the player\"]')")
    await until("no video", () => run("!document.querySelector('video')"))

    const isDialogOpen = () => run<boolean>("document.activeElement.closest('.UI-Modal__content') !== null")
    // The second round is the second half of a double click at the same place, where the dialog is
    // by then open. It must not close the dialog again.
    for (const clickCount of [1, 2]) {
        await pressAt("the dialog's button", "document.querySelector('[aria-label=\"Auto Downloader\"]')", clickCount)
        await until("the dialog", isDialogOpen)
    }
    await clickButton("Episode 7 / 13")
    await playing("the video below the dialog")
    expect(await isDialogOpen()).toBe(true)
    // Escape belongs to the dialog first. The focus then passes to the video, which has to keep
    // its full size until the next Escape.
    await press("Escape", 27)
    await until("the video's focus", () => run("document.activeElement.matches('video')"))
    expect(await isSmall()).toBe(false)

    // Press Tab more often than there are controls, so that the focus wraps around.
    for (let count = 0; count < 16; count++) {
        await press("Tab", 9)
        expect(await run("document.activeElement.matches('#film :is(button, [role=slider])')")).toBe(true)
    }
    await press("Escape", 27)
    await until("a small video", isSmall)
})
