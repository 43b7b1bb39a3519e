import { expect, test } from "vitest"
import { until } from "../tools/running-application"
import { startWithPlugin } from "./start-with-plugin"

const PLUGIN = "harbour-bell"

/** A webview document that reports what it can read from the client's page around it. */
const CURIOUS_DOCUMENT = `<body><script>
webview.on("question", (question) => {
    const answer = { question, origin }
    try { answer.title = parent.document.title } catch {}
    try { answer.stored = localStorage.length } catch {}
    webview.send("answer", answer)
})
</script></body>`

/** A webview document that is as high as the area around it is wide. */
const SQUARE_DOCUMENT = `<body style="margin: 0"><script>
webview.on("containerWidth", (width) => { document.body.style.height = width + "px" })
new ResizeObserver(webview.requestContainerWidth).observe(document.documentElement)
</script>`

/** A webview document that repeatedly takes the keyboard focus. */
const GREEDY_DOCUMENT = `<body><input><script>
setInterval(() => {
    focus()
    document.querySelector("input").focus()
}, 4)
</script></body>`

test("a plugin exchanges messages with its webview, which fits its document but can't read the client's page or storage", async () => {
    const { run, push, told } = await startWithPlugin(PLUGIN)
    const say = (type: string, payload: object) => push("plugin", { type, payload, extensionId: PLUGIN })
    const hears = (type: string) =>
        until(type, async () => (await told()).find((event) => event.type === type)?.payload)

    await hears("dom:ready")
    const options = { window: { draggable: true } }
    await say("webview:iframe", { slot: "fixed", content: CURIOUS_DOCUMENT, options })
    await hears("webview:loaded")
    await say("webview:sync-state", { webviewId: `${PLUGIN}-fixed`, key: "question", value: 7 })
    expect(await hears("webview:post-message")).toEqual({
        slot: "fixed",
        eventName: "answer",
        event: { question: 7, origin: "null" },
    })
    await until("a drag handle as wide as the webview", () =>
        run(`(() => {
            const [frame, handle] = document.querySelectorAll("iframe, [data-plugin-webview-el=drag-handle]")
            return frame.offsetWidth === handle.offsetWidth
        })()`),
    )

    const slot = "after-home-screen-toolbar"
    await say("webview:iframe", { slot, content: SQUARE_DOCUMENT, options: { fullWidth: true, autoHeight: true } })
    await until("the square webview", () =>
        run(`(() => {
            const frame = document.getElementById("webview-${PLUGIN}-${slot}")
            return frame?.offsetWidth > 300 && frame.offsetHeight === frame.offsetWidth
        })()`),
    )
})

test("keeps a webview alive while the connection is lost, and reports the webview to the plugin again afterwards", async () => {
    const { push, told, endConnection } = await startWithPlugin(PLUGIN)
    const say = (type: string, payload: object) => push("plugin", { type, payload, extensionId: PLUGIN })
    const hears = (type: string, times: number) =>
        until(`${times} × ${type}`, async () => {
            const events = (await told()).filter((event) => event.type === type)
            return events.length === times && events.at(-1)?.payload
        })
    const show = () =>
        say("webview:iframe", {
            slot: "fixed",
            content: `<body><script>webview.on("question", () => webview.send("start", performance.timeOrigin))</script></body>`,
        })
    const ask = () => say("webview:sync-state", { webviewId: `${PLUGIN}-fixed`, key: "question", value: "" })

    await hears("dom:ready", 1)
    await show()
    await hears("webview:loaded", 1)
    await ask()
    const first = await hears("webview:post-message", 1)
    await endConnection()
    await hears("dom:ready", 2)
    await show()
    await hears("webview:loaded", 2)
    await ask()
    expect(await hears("webview:post-message", 2)).toEqual(first)
})

test("a plugin's webview can't keep the focus while the user types a secret, and loads again afterwards", async () => {
    const { run, push, told } = await startWithPlugin(PLUGIN)
    const loads = async () => (await told()).filter(({ type }) => type === "webview:loaded").length
    const activeElement = () => run("document.activeElement.tagName")

    await until("the page to be ready", async () => (await told()).some(({ type }) => type === "dom:ready"))
    const payload = { slot: "fixed", content: GREEDY_DOCUMENT }
    await push("plugin", { type: "webview:iframe", payload, extensionId: PLUGIN })
    await until("the webview to take the focus", async () => (await activeElement()) === "IFRAME")
    const earlierLoads = await loads()

    await run(`new Promise((resolve) => {
        const field = document.createElement("input")
        field.setAttribute("data-rr-is-password", "")
        document.body.append(field)
        field.focus()
        // Fires when the field gets back the focus that the webview has taken.
        field.addEventListener("focus", resolve)
    })`)
    expect(await activeElement()).toBe("INPUT")
    await run("document.activeElement.remove()")
    await until("the webview to take the focus", async () => (await activeElement()) === "IFRAME")
    expect(await loads()).toBeGreaterThan(earlierLoads)
})
