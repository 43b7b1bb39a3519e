import { once } from "node:events"
import { createServer } from "node:http"
import type { AddressInfo } from "node:net"
import { expect, onTestFinished, test } from "vitest"
import { until } from "../tools/running-application"
import { startApplication } from "./start-application"
import { startConnected, untilConnected } from "./start-connected"

test("exposes no bridge to the splash window and no native player to the crash window, and ignores forbidden channels", async () => {
    const application = await startApplication()
    const inWindow = (id: number, code: string) => application.execute("run", id, code)
    // Check the splash window first, because it closes soon after the server has started.
    const splash = await application.window("file:")
    expect(await inWindow(splash.id, "typeof desktopBridge")).toBe("undefined")

    const { run } = await untilConnected(application)
    const crash = await application.window("app://-/splashscreen/crash")
    expect(await run("[__isDesktopApp__, typeof mpvVorta, crossOriginIsolated]")).toEqual([true, "object", true])
    expect(await run("desktopBridge.window.isMainWindow()")).toBe(true)
    expect(await inWindow(crash.id, "[__isDesktopApp__, typeof mpvVorta]")).toEqual([true, "undefined"])
    expect(await inWindow(crash.id, "desktopBridge.window.isMainWindow()")).toBe(false)

    expect(await run(`desktopBridge.cast.getDevices().then(() => "answered", () => "failed")`)).toBe("failed")
    expect(await run(`desktopBridge.on("quit-app", () => {}) === undefined`)).toBe(true)
    await run(`desktopBridge.emit("quit-app"); desktopBridge.send("kill-server")`)
    expect(await run("desktopBridge.window.isVisible().then((visible) => typeof visible)")).toBe("boolean")
    // Don't check for "restart-server", because the client itself may send it on a slow machine.
    expect(application.output).not.toMatch(/\[IPC\] (quit-app|kill-server)/)
})

test("loads nothing but the client into a window with a preload script", async () => {
    const { application, id, run } = await startConnected()
    const address = async () => (await application.execute("windows")).find((window) => window.id === id)?.url

    await run(`open("https://outside.example/page"); open("mailto:someone@outside.example")`)
    await until("both URLs to open", async () => (await application.execute("seen")).opened.length === 2)
    expect((await application.execute("seen")).opened).toEqual([
        "https://outside.example/page",
        "mailto:someone@outside.example",
    ])

    const home = await address()
    await run(`open("file:///etc/hostname"); open("javascript:alert(1)"); location.href = "data:text/html,x"`)
    await run(`location.href = "https://outside.example/after-these"`)
    await until("the third URL to open", async () => (await application.execute("seen")).opened.length === 3)
    expect((await application.execute("seen")).opened[2]).toBe("https://outside.example/after-these")
    expect(await address()).toBe(home)

    const crash = await application.window("app://-/splashscreen/crash")
    await application.execute("run", crash.id, `location.href = "https://outside.example/from-crash-page"`)
    await until("the fourth URL to open", async () => (await application.execute("seen")).opened.length === 4)

    await run(`open("/nowhere")`)
    await until("the client's own URL in the main window", async () => (await address())?.endsWith("/nowhere"))
})

test("doesn't let an embedded site request the user's location, unlike the client", async () => {
    const { run } = await startConnected()
    const askForPlace = `new Promise((resolve) => {
        navigator.geolocation.getCurrentPosition(resolve, ({ code }) => resolve(code), { timeout: 1 })
    })`
    const site = createServer((_request, response) => {
        response.setHeader("Content-Type", "text/html")
        response.end(`<script>${askForPlace}.then((answer) => parent.postMessage({ answer }, "*"))</script>`)
    }).listen(0, "127.0.0.1")
    onTestFinished(() => void site.close())
    await once(site, "listening")
    const address = `http://127.0.0.1:${(site.address() as AddressInfo).port}/`

    await run(`desktopBridge.localServer.allowWebviewOrigin("${address}")`)
    const answer = await run(`new Promise((resolve) => {
        addEventListener("message", ({ data }) => data.answer && resolve(data.answer))
        document.body.insertAdjacentHTML("beforeend", '<webview src="${address}"></webview>')
    })`)
    const [permissionDenied, timeout] = [1, 3]
    expect(answer).toBe(permissionDenied)
    expect(await run(askForPlace)).toBe(timeout)
})

test("plays a trailer in the embedded page of the video site", async () => {
    const { application, clickButton, openAnime } = await startConnected()
    await openAnime()
    await clickButton("Trailer")
    await until("a request for the trailer's video", async () => {
        const requests = (await application.server("GET", "/stand-in/requests")) as { path: string }[]
        return requests.some(({ path }) => path.endsWith("-trailer.mp4"))
    })
})

test("shows a message if no page exists at the URL", async () => {
    const { application, id } = await startConnected()
    await application.execute("load", id, "app://-/no-such-page")
    await until("the message", () => application.shows(id, "Page Not Found"))
})

test("reconnects after the server has restarted", async () => {
    const { application, id, run } = await startConnected()
    const noticeShown = () => application.shows(id, "Connecting...")
    await until("no notice", async () => !(await noticeShown()))

    await run("desktopBridge.killServer()")
    await until("the notice", noticeShown)
    await run(`desktopBridge.emit("restart-server")`)
    await until("a new connection", async () => !(await noticeShown()))
    expect(application.output.match(/Spawning process/g)).toHaveLength(2)
})

test("shows the password page until the user enters the correct password", async () => {
    const application = await startApplication({ environment: { STAND_IN_PASSWORD: "open sesame" } })
    const { id } = await application.mainWindow()
    const run = (code: string) => application.execute("run", id, code)
    const shows = (text: string) => application.shows(id, text)
    const enter = async (password: string) => {
        await until("the field", async () => run(`document.activeElement?.type === "password"`) as Promise<boolean>)
        await application.execute("command", id, "Input.insertText", { text: password })
        await run(`document.forms[0].requestSubmit()`)
    }

    await until("the password page", () => shows("Password required"))
    expect(application.output).not.toContain("websocket client connection")

    await enter("open barley")
    await until(
        "the wrong password to be rejected",
        async () => !(await application.evaluate(id, `localStorage.getItem("tov-server-auth-token")`)),
    )
    await until("the password page again", () => shows("Password required"))
    await enter("open sesame")
    await until("the library", () => shows("Continue watching"))
    await until("a connected client", async () => !(await shows("Connecting...")))
})

test("an interrupted page transition causes no error", async () => {
    const { run } = await startConnected()
    await until("the sidebar", () => run(`document.querySelector('a[href="/schedule"]') !== null`))
    const errors = await run(`(async () => {
        const errors = []
        addEventListener("unhandledrejection", ({ reason }) => errors.push(String(reason)))
        document.querySelector('a[href="/schedule"]').click()
        while (!document.activeViewTransition) await new Promise((resolve) => setTimeout(resolve))
        const overtaking = document.startViewTransition()
        // Ignore errors of the test's own transition, which fails if the window is resized during it.
        overtaking.ready.catch(() => {})
        await overtaking.finished
        return errors
    })()`)
    expect(errors).toEqual([])
})

test("shows the top of a preview that is taller than the window", async () => {
    const { run } = await startConnected()
    const exists = (selector: string) => run(`!!document.querySelector("${selector}")`)
    await until("an episode", () => exists("[data-episode-card]"))
    await run(`document.querySelector("[data-episode-card]")
        .dispatchEvent(new MouseEvent("contextmenu", { bubbles: true, cancelable: true }))`)
    await until("the episode's menu", () => exists("[role=menuitem]"))
    await run(
        `[...document.querySelectorAll("[role=menuitem]")].find((item) => /Preview/.test(item.textContent)).click()`,
    )

    const preview = () =>
        run(`(({ top, height }) => ({ top, isTall: height > innerHeight }))(
            document.querySelector("[role=dialog]")?.getBoundingClientRect() ?? {}
        )`) as Promise<{ top: number; isTall: boolean }>
    await until("the complete preview", async () => (await preview()).isTall)
    expect((await preview()).top).toBeGreaterThanOrEqual(0)
})

const GENRES = `[...document.querySelectorAll("[role=combobox]")].find((field) => field.textContent === "All genres")`

async function startResizable() {
    const connected = await startConnected()
    const resize = (width: number, height: number) =>
        connected.application.execute("command", connected.id, "Emulation.setDeviceMetricsOverride", {
            width,
            height,
            deviceScaleFactor: 1,
            mobile: false,
        })
    return { ...connected, resize }
}

test("users can reach all options of a combobox and all settings tabs in low windows", async () => {
    const { run, click, resize } = await startResizable()
    const isInView = `((element) => {
        const { x, y, height } = element.getBoundingClientRect()
        return element.contains(document.elementFromPoint(x + 20, y + height / 2))
    })`

    await resize(844, 390)
    await run(`location.assign("/search")`)
    await click("the genres", GENRES)
    await until("the last genre", () =>
        run(`(() => {
            const list = document.querySelector("[role=listbox]")
            if (!list) return false
            list.scrollTo(0, list.scrollHeight)
            return ${isInView}([...list.querySelectorAll("[role=option]")].at(-1))
        })()`),
    )

    await resize(1280, 500)
    await run(`location.assign("/settings")`)
    await until("the settings", () => run(`!!document.querySelector("[role=tab]")`))
    const hiddenTabs = await run(`[...document.querySelectorAll("[role=tab]")]
        .filter((tab) => {
            tab.focus()
            return !${isInView}(tab)
        })
        .map((tab) => tab.textContent)`)
    expect(hiddenTabs).toEqual([])
})

test("selecting several genres doesn't move their list, even if their field grows, but resizing the window does", async () => {
    const { run, click, resize } = await startResizable()
    await resize(1280, 900)
    await run(`location.assign("/search")`)
    await click("the genres", GENRES)
    await until("the list", () => run(`!!document.querySelector("[role=option]")`))
    const measure = () =>
        run(`(() => {
            const field = document.querySelector("[role=combobox][aria-expanded=true]").getBoundingClientRect()
            const list = document.querySelector("[data-radix-popper-content-wrapper]").getBoundingClientRect()
            return { fieldHeight: field.height, top: list.top, gap: list.top - field.bottom }
        })()`) as Promise<{ fieldHeight: number; top: number; gap: number }>
    await until("the list below its field", async () => (await measure()).gap > 0)
    const before = await measure()

    for (const index of [0, 1, 2, 3]) await run(`document.querySelectorAll("[role=option]")[${index}].click()`)
    await until("a second line of genres", async () => (await measure()).fieldHeight > before.fieldHeight)
    expect((await measure()).top).toBe(before.top)

    await resize(1100, 900)
    await until("the list below its field again", async () => (await measure()).gap === before.gap)
})

test("an issue report contains the recorded page and a reduced screenshot, but not a password that the user types", async () => {
    const { application, id, run, clickButton } = await startConnected()
    await run(`location.assign("/settings")`)
    await clickButton("Record an issue")
    await clickButton("Start Recording")
    // The recorder replaces this browser function when it starts.
    await until("the recording", () => run("!/native code/.test(Element.prototype.attachShadow)"))
    await run(`document.body.insertAdjacentHTML("beforeend", "<p>Just added</p><input type=password id=field>")`)
    await run("document.querySelector('#field').focus()")
    await application.execute("command", id, "Input.insertText", { text: "open sesame" })
    await run("document.activeElement.blur()")
    await run(`(() => {
        const transfer = new DataTransfer()
        const picture = '<svg xmlns="http://www.w3.org/2000/svg" width="2400" height="1200" />'
        // Only large files are reduced.
        transfer.items.add(new File([picture, " ".repeat(1_000_000)], "large.svg", { type: "image/svg+xml" }))
        const picker = document.querySelector("[aria-label=Screenshot]")
        picker.files = transfer.files
        picker.dispatchEvent(new Event("change", { bubbles: true }))
    })()`)
    await until("the screenshot", () => run("document.querySelector('[role=dialog] img')?.naturalWidth === 1200"))
    await run("document.querySelector('[role=dialog] form').requestSubmit()")
    await clickButton("Stop & Save")
    await until("the report", () => application.shows(id, "Issue report saved successfully"))
    const report = await fetch(`http://127.0.0.1:${application.serverPort}/api/v1/report/issue/download`)
    const text = await report.text()
    const parts = ["Just added", "data:image/jpeg", "***********", "open sesame"]
    expect(parts.filter((part) => text.includes(part))).toEqual(parts.slice(0, 3))
})
