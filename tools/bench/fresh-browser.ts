import { mkdtemp, rm } from "node:fs/promises"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { Engine } from "../../stand-in/desktop/engine"
import { findWebEngine } from "../../stand-in/desktop/find-web-engine"
import { until } from "../running-application"
import { PROBE, VIEW } from "./probe"

/**
 * Returns the time from navigation to the first visible card in a new browser profile, which has no cached files,
 * compiled scripts or stored values.
 */
export async function timeFirstCard(pagePort: number, serverPort: number): Promise<number> {
    const profile = await mkdtemp(join(tmpdir(), "quorel-bench-"))
    const engine = new Engine(findWebEngine() as string, [
        "--headless",
        "--no-first-run",
        "--disable-background-networking",
        `--user-data-dir=${profile}`,
        `--host-resolver-rules=MAP *.localhost:80 127.0.0.1:${pagePort},MAP 127.0.0.1:43211 127.0.0.1:${serverPort}`,
        ...(process.getuid?.() === 0 ? ["--no-sandbox"] : []),
    ])
    try {
        const { targetId } = await engine.root.send("Target.createTarget", { url: "about:blank" })
        const { sessionId } = await engine.root.send("Target.attachToTarget", { targetId, flatten: true })
        const page = engine.session(sessionId)
        await page.send("Page.enable")
        await page.send("Emulation.setDeviceMetricsOverride", VIEW)
        await page.send("Page.addScriptToEvaluateOnNewDocument", { source: PROBE })
        await page.send("Page.navigate", { url: "http://app.localhost/" })
        return await until("a card", async () => {
            const { result } = await page.send("Runtime.evaluate", { expression: "bench.card" })
            return result.value as number | undefined
        })
    } finally {
        await engine.close()
        await rm(profile, { recursive: true, force: true, maxRetries: 5 })
    }
}
