import { readFile } from "node:fs/promises"
import { dirname, join } from "node:path"
import { gzipSync } from "node:zlib"
import { RunningApplication, until } from "./running-application"
import { provideWebEngine } from "./web-engine"

const buildFolder = dirname(import.meta.dirname)
const print = (name: string, value: number, unit: string) => console.log(`${name} ${value.toFixed(1)} ${unit}`)

provideWebEngine()
const application = await RunningApplication.start({ buildFolder })
try {
    const { id } = await application.mainWindow()
    const run = <Value>(code: string) => application.order("run", id, code) as Promise<Value>

    const firstFrame = await until("the first frame", () =>
        run<number>(
            `performance.getEntriesByType("paint").map((paint) => performance.timeOrigin + paint.startTime)[0]`,
        ),
    )
    await until("a connected client", () => run<boolean>(`!document.body.innerText.includes("Connecting")`))

    const loaded = await run<string[]>(
        `performance.getEntriesByType("resource").map((entry) => new URL(entry.name)).filter((url) => url.origin === location.origin).map((url) => url.pathname)`,
    )
    for (const [name, ending] of [
        ["first-page-script", ".js"],
        ["first-page-style", ".css"],
    ] as const) {
        const files = [...new Set(loaded.filter((path) => path.endsWith(ending)))]
        const sizes = await Promise.all(
            files.map(
                async (path) => gzipSync(await readFile(join(buildFolder, "application/web-quorel", path))).length,
            ),
        )
        print(name, sizes.reduce((sum, size) => sum + size, 0) / 1000, "kB")
    }
    print("start-to-first-frame", firstFrame - application.startedAt, "ms")

    await application.order("command", id, "HeapProfiler.collectGarbage", {})
    const { usedSize } = (await application.order("command", id, "Runtime.getHeapUsage", {})) as { usedSize: number }
    print("heap", usedSize / 1_000_000, "MB")
} finally {
    await application.stop()
}
