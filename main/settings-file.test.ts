import { spawn } from "node:child_process"
import { once } from "node:events"
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs"
import { tmpdir } from "node:os"
import { join, resolve } from "node:path"
import { build } from "vite"
import { afterAll, beforeEach, expect, test, vi } from "vitest"
import { mainLog } from "./log"
import { loadQuorelSettings, QUOREL_SETTINGS_DEFAULTS, saveQuorelSettings } from "./settings-file"

const folder = mkdtempSync(join(tmpdir(), "quorel-settings-"))
const file = join(folder, "quorel-settings.json")
vi.mock("electron", () => ({ app: { getPath: () => folder } }))

beforeEach(() => rmSync(file, { force: true }))
afterAll(() => rmSync(folder, { recursive: true }))

test("stored members lie over the defaults, and unknown ones survive a save", () => {
    expect(loadQuorelSettings()).toEqual(QUOREL_SETTINGS_DEFAULTS)
    writeFileSync(file, '{ "minimizeToTray": false, "fromTheFuture": [1] }')
    const settings = loadQuorelSettings()
    expect(settings).toEqual({ ...QUOREL_SETTINGS_DEFAULTS, minimizeToTray: false, fromTheFuture: [1] })
    saveQuorelSettings({ ...settings, openAtLaunch: true })
    expect(loadQuorelSettings()).toEqual({ ...settings, openAtLaunch: true })
})

test("a file that does not parse gives the defaults and a line in the log", () => {
    const logged = vi.spyOn(mainLog, "error").mockReturnValue()
    writeFileSync(file, '{ "minimizeToTray": fal')
    expect(loadQuorelSettings()).toEqual(QUOREL_SETTINGS_DEFAULTS)
    expect(logged).toHaveBeenCalledWith("[Quorel] Failed to load settings:", expect.any(SyntaxError))
})

test("the file parses whenever the process is killed during its saves", async () => {
    const program = await buildEndlessWriter()
    for (let round = 0; round < 20; round++) {
        const writer = spawn(process.execPath, [program], { stdio: ["ignore", "pipe", "inherit"] })
        await once(writer.stdout, "data")
        await new Promise((done) => setTimeout(done, round))
        writer.kill("SIGKILL")
        await once(writer, "exit")
        expect(JSON.parse(readFileSync(file, "utf8"))).toHaveProperty("filling")
    }
})

/** A program that saves large settings until it is killed, and says when it has begun. */
async function buildEndlessWriter() {
    const modules: Record<string, string> = {
        writer: `import { saveQuorelSettings } from ${JSON.stringify(resolve(import.meta.dirname, "settings-file.ts"))}
            for (let i = 0; ; i++) {
                saveQuorelSettings({ filling: String(i).repeat(100_000) })
                if (i === 0) require("node:fs").writeSync(1, "saved")
            }`,
        electron: `export const app = { getPath: () => ${JSON.stringify(folder)} }`,
    }
    await build({
        configFile: false,
        logLevel: "silent",
        plugins: [
            {
                name: "writer",
                enforce: "pre",
                resolveId: (id) => (id in modules ? id : undefined),
                load: (id) => modules[id],
            },
        ],
        ssr: { noExternal: true },
        build: {
            ssr: true,
            outDir: folder,
            emptyOutDir: false,
            rolldownOptions: { input: "writer", output: { format: "cjs", entryFileNames: "writer.cjs" } },
        },
    })
    return join(folder, "writer.cjs")
}
