import { expect, test } from "vitest"
import { until } from "../tools/running-application"
import { startConnected } from "./start-connected"

test("while the window is hidden to the tray, the page stops its animations but still handles server events", async () => {
    const { application, run } = await startConnected()
    const { id } = await application.mainWindow()
    const isMoving = () => run<boolean>(`document.getAnimations().some(({ playState }) => playState === "running")`)
    const isTurning = () => run<boolean>(`turning.getAnimations()[0]?.playState === "running"`)
    await run(`document.body.insertAdjacentHTML("beforeend", '<i id="turning" class="animate-spin"></i>')`)
    await until("a visible window", async () => (await application.mainWindow()).visible)
    await until("the endless animation", isTurning)
    await application.execute("cover", id)
    await run("new Promise(requestAnimationFrame)")
    expect(await isTurning()).toBe(true)

    await application.execute("close", id)
    await until("all animations to stop", async () => !(await isMoving()))
    await application.server("POST", "/stand-in/events", { type: "info-toast", payload: "Heard in the tray" })
    await until("the message", () => application.shows(id, "Heard in the tray"))
    expect(await isTurning()).toBe(false)

    await application.execute("tray")
    await until("the animation to resume", isTurning)
})

test("closing the window minimizes it on a desktop without a tray", async () => {
    const { application } = await startConnected({
        environment: { ORIGINAL_XDG_CURRENT_DESKTOP: "ubuntu:GNOME", DBUS_SESSION_BUS_ADDRESS: "unix:path=/nowhere" },
    })
    await until("a visible window", async () => (await application.mainWindow()).visible)
    await application.execute("close", (await application.mainWindow()).id)
    await until("the minimized window", async () => (await application.mainWindow()).minimized)
})
