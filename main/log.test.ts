import { mkdtempSync, readFileSync, rmSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { afterAll, expect, test, vi } from "vitest"
import { createScopedLogger, formatError, mainLog, setupLogging } from "./log"

const folder = mkdtempSync(join(tmpdir(), "quorel-log-"))
vi.mock("electron", () => ({ app: { getPath: () => folder } }))
afterAll(() => rmSync(folder, { recursive: true }))

test("writes console output and warnings to the log file, without escape sequences", async () => {
    process.removeAllListeners("warning") // Stops Node from printing the warnings itself.
    setupLogging()
    mainLog.transports.console.level = false
    console.log("\u001B[32mfrom a library\u001B[0m", 1)
    createScopedLogger("Server").error("stderr", "no disk")
    process.emitWarning("fs.Stats constructor is deprecated.", "DeprecationWarning", "DEP0180")
    process.emitWarning("something else", "OtherWarning")
    await new Promise(setImmediate)

    const lines = readFileSync(join(folder, "main.log"), "utf8")
    expect(lines).toMatch(/\[info\]\s+from a library 1\r?\n/)
    expect(lines).toMatch(/\[error\]\s+\[Server\] stderr no disk\r?\n/)
    expect(lines).toMatch(/\[warn\]\s+OtherWarning: something else/)
    expect(lines).not.toContain("fs.Stats")
})

test.each([
    ["a text", "a text"],
    [{ code: 1 }, '{"code":1}'],
    [undefined, "undefined"],
    [1n, "1"],
    [Object.assign(new TypeError("no stack"), { stack: undefined }), "TypeError: no stack"],
])("formats the error %o as text", (failure, text) => {
    expect(formatError(failure)).toBe(text)
})
