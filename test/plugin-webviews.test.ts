import { expect, test } from "vitest"
import { until } from "../tools/running-application"
import { startWithPlugin } from "./start-with-plugin"

const PLUGIN = "harbour-bell"

/** Says what it can read of the page around it. */
const CURIOUS_DOCUMENT = `<body><script>
webview.on("question", (question) => {
    const answer = { question, origin }
    try { answer.title = parent.document.title } catch {}
    try { answer.stored = localStorage.length } catch {}
    webview.send("answer", answer)
})
</script></body>`

test("a plugin and its document talk, and the document reads nothing of the client", async () => {
    const { push, told } = await startWithPlugin(PLUGIN)
    const say = (type: string, payload: object) => push("plugin", { type, payload, extensionId: PLUGIN })
    const hears = (type: string) =>
        until(type, async () => (await told()).find((event) => event.type === type)?.payload)

    await hears("dom:ready")
    await say("webview:iframe", { slot: "fixed", content: CURIOUS_DOCUMENT })
    await hears("webview:loaded")
    await say("webview:sync-state", { webviewId: `${PLUGIN}-fixed`, key: "question", value: 7 })
    expect(await hears("webview:post-message")).toEqual({
        slot: "fixed",
        eventName: "answer",
        event: { question: 7, origin: "null" },
    })
})
