import { expect, test } from "vitest"
import { until } from "../tools/running-application"
import { startConnected } from "./start-connected"

const TOAST = `document.querySelector("[data-sonner-toast][data-mounted=true]")`

/** Returns the names of the controls that could be clicked if no toast covered them. */
const COVERED = `[...document.querySelectorAll("a[href], button, input")]
    .filter((control) => {
        const { x, y, width, height } = control.getBoundingClientRect()
        const [top, ...others] = document.elementsFromPoint(x + width / 2, y + height / 2)
        const isToast = (element) => element.closest("[data-sonner-toaster]")
        return top && isToast(top) && control.contains(others.find((element) => !isToast(element)))
    })
    .map((control) => control.ariaLabel ?? control.textContent)`

test("toasts don't cover buttons, and disappear even if the pointer rests on them", async () => {
    const { application, id, run, click } = await startConnected({ environment: { DESKTOP_PLATFORM: "win32" } })
    const size = { width: 1440, height: 900, deviceScaleFactor: 1, mobile: false }
    await application.execute("command", id, "Emulation.setDeviceMetricsOverride", size)
    await until("the page", () => run(`!!document.querySelector("[aria-label='Home Settings']")`))
    const say = async (payload: string) => {
        await application.server("POST", "/stand-in/events", { type: "info-toast", payload })
        await until(payload, () => run(`${TOAST}?.textContent === "${payload}"`))
    }

    await say("First")
    const { x, y } = await run<{ x: number; y: number }>(`${TOAST}.getBoundingClientRect().toJSON()`)
    const pointer = { type: "mouseMoved", x: Math.round(x) + 50, y: Math.round(y) + 20 }
    await until("the first toast to disappear", () => run(`!${TOAST}`))
    await application.execute("command", id, "Input.dispatchMouseEvent", pointer)
    await say("Second")
    await until("the pointer to be on the toast", () => run(`!${TOAST} || ${TOAST}.matches(":hover")`))
    await until("the second toast to disappear", () => run(`!${TOAST}`))
    await application.execute("command", id, "Input.dispatchMouseEvent", { ...pointer, x: 0 })

    const announcement = { id: "1", type: "toast", message: "Maintenance" }
    await application.server("PUT", "/stand-in/announcements", [announcement])
    await until("the announcement", () => run(`!!${TOAST}`))
    const expectFree = () => expect.poll(() => run(COVERED), { timeout: 60_000 }).toEqual([])
    await expectFree()
    await click("the settings", `document.querySelector("[aria-label='Home Settings']")`)
    await until("the dialog", () => run(`!!document.querySelector("[role=dialog] [aria-label=Close]")`))
    await expectFree()
})

test("the first toast that appears over a dialog isn't hidden from screen readers", async () => {
    const { application, run, click } = await startConnected()
    await click("the settings", `document.querySelector("[aria-label='Home Settings']")`)
    await until("the dialog", () => run(`!!document.querySelector("[role=dialog] [aria-label=Close]")`))
    await until("the toasts' container", () => run(`!!document.querySelector("section[aria-live]")`))
    await application.server("POST", "/stand-in/events", { type: "info-toast", payload: "First" })
    await until("the toast", () => run(`!!${TOAST}`))
    expect(await run(`${TOAST}.closest("[aria-hidden=true]") === null`)).toBe(true)
})
