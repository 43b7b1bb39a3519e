import { test } from "vitest"
import { until } from "../tools/running-application"
import { startConnected } from "./start-connected"

/** ID of a manga that the user hasn't begun. */
const PLANNED = 30010

test("keys scroll a manga and turn its pages, and a chapter reopens at the last read page", async () => {
    const { application, id, run, press, clickButton } = await startConnected()
    /** Waits until the chapter has loaded, and the page is at the top of the window and named in the reader's bar. */
    const untilLoadedAt = (page: number) =>
        until(`page ${page} of the loaded chapter`, () =>
            run(`Math.abs(document.querySelector("#page-${page - 1}")?.getBoundingClientRect().top) < 2
                && !document.querySelector("[id^=page-][data-is-loading=true]")
                && document.querySelector("footer").textContent.includes("${page}\u00a0/ ")`),
        )
    await application.execute("load", id, `app://-/manga/entry?id=${PLANNED}`)
    await clickButton("Start reading")
    await untilLoadedAt(1)
    await press("ArrowDown", 40)
    await until("a scrolled strip", () => run("document.querySelector('[data-chapter-vertical-reader]').scrollTop > 0"))
    await press("ArrowRight", 39)
    await untilLoadedAt(2)
    await press("ArrowLeft", 37)
    await untilLoadedAt(1)
    await press("ArrowRight", 39)
    await untilLoadedAt(2)
    await run(`document.querySelector("[aria-label='Close reader']").click()`)
    await until("the reader to disappear", () => run("!document.querySelector('[role=dialog]')"))
    await clickButton("Start reading")
    await untilLoadedAt(2)
    await press("End", 35)
    await until("the button", () => run(`document.body.textContent.includes("Update progress (1 / ")`))

    // Switch to single pages that are taller than the window.
    await press("m", 77)
    await press("f", 70)
    await press("End", 35)
    await until("a scrolled page", () =>
        run("document.querySelector('[data-chapter-horizontal-reader]')?.scrollTop > 0"),
    )
})
