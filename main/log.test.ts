import { mkdtempSync, readFileSync, rmSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { afterAll, expect, test, vi } from "vitest"
import { createScopedLogger, formatError, mainLog, setupLogging, stripTerminalEscapes } from "./log"

const folder = mkdtempSync(join(tmpdir(), "quorel-log-"))
vi.mock("electron", () => ({ app: { getPath: () => folder } }))
afterAll(() => rmSync(folder, { recursive: true }))

test("the log file takes the console and the warnings, without escape sequences", async () => {
    process.removeAllListeners("warning") // Node prints them too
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

test("terminal escape sequences are removed, and nothing else", () => {
    const text = "\u001B[1;32mready\u001B[0m \u009B2Kport [43211]\u001B[?25h (ok) \u001B(B\u001B[38;5;;12mé\u001B[2J"
    expect(stripTerminalEscapes(text)).toBe("ready port [43211] (ok) é")
})

test.each([
    ["a text", "a text"],
    [{ code: 1 }, '{"code":1}'],
    [undefined, "undefined"],
    [1n, "1"],
    [Object.assign(new TypeError("no stack"), { stack: undefined }), "TypeError: no stack"],
])("the text of the failure %o", (failure, text) => {
    expect(formatError(failure)).toBe(text)
})
