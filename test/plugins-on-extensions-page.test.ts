import { expect, test } from "vitest"
import { until } from "../tools/running-application"
import { startWithPlugin } from "./start-with-plugin"

const PLUGIN = "harbour-bell"

test("on the extensions page, a plugin can't change the page, and can only open another page right after a click in its tray", async () => {
    const { run, push, told, pressEnter } = await startWithPlugin(PLUGIN)
    const say = (type: string, payload: object) => push("plugin", { type, payload, extensionId: PLUGIN })
    const hears = (type: string) =>
        until(type, async () => (await told()).find((event) => event.type === type)?.payload)
    const tryToFocus = (name: string) =>
        run(`(() => {
            const button = [...document.querySelectorAll("button")].find((each) => each.textContent.startsWith("${name}"))
            button?.focus()
            return !!button && document.activeElement === button
        })()`)
    const focus = (name: string) => until(name, () => tryToFocus(name))

    await hears("dom:ready")
    await run(`document.querySelector("a[href='/extensions']").click()`)
    await until("the extensions", () => run(`document.querySelector("h1, h2")?.textContent.includes("Extensions")`))
    const pages = await run("history.length")

    /** Sends a plugin's request to open another page, and resolves when the client has handled the request. */
    const tryToLeave = async (requestId: string) => {
        await say("screen:navigate-to", { path: "/lists" })
        await say("dom:query", { selector: "body", requestId })
        const answer = await until("an answer", async () =>
            (await told()).find(({ type, payload }) => type === "dom:query-result" && payload.requestId === requestId),
        )
        expect(answer.payload.elements).toEqual([])
    }

    await say("dom:create", { tagName: "div", requestId: "new" })
    const { id } = (await hears("dom:create-result")).element as { id: string }
    expect(await run(`document.getElementById("${id}")`)).toBeNull()

    await tryToLeave("unasked")
    await until("the list of trays", () =>
        run(`(() => {
            const button = document.querySelector("[data-plugin-sidebar-tray] button")
            button?.click()
            return !!button
        })()`),
    )
    await focus("Harbour Bell")
    await pressEnter()
    await hears("tray:render")
    await focus("Test the bell")
    await run("document.activeElement.click()")
    await tryToLeave("by a script's click")
    // Retry, because on a busy machine, the request may arrive too long after the click, or the list of trays may take
    // the focus while it closes.
    await until("the schedule", async () => {
        await tryToFocus("Test the bell")
        await pressEnter()
        await say("screen:navigate-to", { path: "/schedule" })
        return run(`location.pathname === "/schedule"`)
    })
    expect(await run("history.length")).toBe(Number(pages) + 1)
})
