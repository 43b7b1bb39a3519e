import { expect, test } from "vitest"
import { until } from "../tools/running-application"
import { startConnected } from "./start-connected"

const PHONE = { width: 390, height: 844, deviceScaleFactor: 1, mobile: true }

async function startOnPhone() {
    const { application, run, id } = await startConnected()
    const command = (name: string, parameters: object) => application.execute("command", id, name, parameters)
    await command("Emulation.setDeviceMetricsOverride", PHONE)
    await command("Emulation.setTouchEmulationEnabled", { enabled: true, maxTouchPoints: 1 })
    return { application, run, command }
}

test("on a phone, scrolling up shows the top bar, a long press opens a card's menu, and Back closes a preview", async () => {
    const { run, command } = await startOnPhone()

    const card = `document.querySelectorAll("[data-media-entry-card-body-link]")[8]`
    await until("the cards", () => run(`!!${card}`))
    // Wait for the scroll event. Otherwise, the page could miss that the next scroll goes up.
    await run(`new Promise((hear) => {
        addEventListener("scroll", () => hear(), { once: true })
        ${card}.scrollIntoView({ block: "center" })
    })`)
    const isMenuInView = () =>
        run<boolean>(`document.querySelector("[data-top-navbar]").getBoundingClientRect().bottom > 0`)
    await until("the top bar to hide", async () => !(await isMenuInView()))
    await run("scrollBy(0, -50)")
    await until("the top bar", isMenuInView)

    const { x, y } = await run<{ x: number; y: number }>(`${card}.getBoundingClientRect().toJSON()`)
    const findItem = `[...document.querySelectorAll("[role=menuitem]")].find((item) => item.textContent.includes("Preview"))`
    await command("Input.dispatchTouchEvent", { type: "touchStart", touchPoints: [{ x: x + 80, y: y + 80 }] })
    await until("the card's menu", () => run(`!!${findItem}`))
    await command("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] })
    await run(`${findItem}.click()`)
    const isPreviewOpen = () => run<boolean>(`!!document.querySelector("[role=dialog][data-state=open]")`)
    await until("the preview", isPreviewOpen)

    // Simulate the system's Back button, which closes the preview like the Escape key, but without a "keydown" event.
    await run(`addEventListener("keydown", (event) => event.isTrusted && event.stopImmediatePropagation(), true)`)
    await command("Input.dispatchKeyEvent", { type: "rawKeyDown", key: "Escape", windowsVirtualKeyCode: 27 })
    await until("the preview to close", async () => !(await isPreviewOpen()))
    expect(await run("location.pathname")).toBe("/")
})

test("on a phone, selecting a chapter doesn't move the others, and the download button is visible", async () => {
    const { run } = await startOnPhone()
    await run(`location.assign("/manga/entry?id=30065")`)
    const boxes = `document.querySelectorAll("tbody [role=checkbox]")`
    const isLaidOut = `document.querySelectorAll("th").length === 3 && document.fonts.status === "loaded"`
    await until("the chapters, in a phone's columns", () => run(`${boxes}.length > 2 && ${isLaidOut}`))
    const getPlace = () =>
        run<number>(`(({ top }) => top - ${boxes}[2].closest("section").getBoundingClientRect().top)(
            ${boxes}[2].getBoundingClientRect())`)

    const place = await getPlace()
    await run(`${boxes}[2].scrollIntoView({ block: "center" }), ${boxes}[1].click()`)
    await until("the button", () =>
        run(`(() => {
            const button = document.querySelector("[data-download-selected-chapters-button]")?.getBoundingClientRect()
            return button?.top > 0 && button.bottom < innerHeight
        })()`),
    )
    expect(await getPlace()).toBeCloseTo(place, 0)
})

test("on a phone, an announcement and a toast don't cover the buttons at the edges, and the toast disappears even after a tap on it", async () => {
    const { application, run, command } = await startOnPhone()
    await run(`location.assign("/settings")`)
    const settingsSwitch = `document.querySelector("[role=switch]")`
    await until("the settings", () => run(`!!${settingsSwitch}`))
    await run(`${settingsSwitch}.click()`)

    const announcement = { id: "1", type: "banner", title: "Maintenance", notDismissible: true }
    await application.server("PUT", "/stand-in/announcements", [announcement])
    await until("the announcement", () => run(`!!document.querySelector("[data-announcement-banners]")`))
    await run(`(function look() {
        const { top } = document.querySelector("[data-sonner-toast]")?.getBoundingClientRect() ?? {}
        window.highestToast = Math.min(window.highestToast ?? innerHeight, top ?? innerHeight)
        requestAnimationFrame(look)
    })()`)
    await application.server("POST", "/stand-in/events", { type: "info-toast", payload: "Done" })
    const toast = `document.querySelector("[data-sonner-toast][data-mounted=true]")`
    await until("the toast", () => run(`!!${toast}`))

    const findMiddle = (element: string) =>
        run<{ x: number; y: number }>(`(({ x, y, width, height }) => (
        { x: Math.round(x + width / 2), y: Math.round(y + height / 2) }))(${element}.getBoundingClientRect())`)
    const isFree = async (button: string) => {
        const { x, y } = await findMiddle(button)
        return run<boolean>(`${button}.contains(document.elementFromPoint(${x}, ${y}))`)
    }
    await until("a free menu button", () => isFree(`document.querySelector("[aria-label='Open sidebar']")`))
    await until("a free save button", () => isFree(`document.querySelector("form [role=status] [type=submit]")`))

    // Emulate the tap with mouse events, so that the pointer stays on the toast, as after a real tap.
    await command("Emulation.setEmitTouchEventsForMouse", { enabled: true, configuration: "mobile" })
    const middle = await findMiddle(toast)
    for (const type of ["mousePressed", "mouseReleased"]) {
        await command("Input.emulateTouchFromMouseEvent", { type, ...middle, button: "left", clickCount: 1 })
    }
    await until("the toast to disappear", () => run(`!${toast}`))
    const menuEnd = `document.querySelector("[aria-label='Open sidebar']").getBoundingClientRect().bottom`
    expect(await run("window.highestToast")).toBeGreaterThan(await run<number>(menuEnd))
})
