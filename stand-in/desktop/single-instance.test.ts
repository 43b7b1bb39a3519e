import { mkdtempSync, rmSync, writeFileSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { afterEach, beforeEach, expect, test } from "vitest"
import { acquireInstanceLock } from "./single-instance"

let folder: string
beforeEach(() => {
    folder = mkdtempSync(join(tmpdir(), "single-instance-"))
})
afterEach(() => rmSync(folder, { recursive: true }))

const launch = (name: string) => ({ argv: [name], workingDirectory: "/" })

test("refuses a later launch and reports it to the first instance", async () => {
    const heard = new Promise((hear) => expect(acquireInstanceLock(folder, launch("first"), hear)).toBe(true))
    expect(acquireInstanceLock(folder, launch("second"), () => {})).toBe(false)
    expect(await heard).toEqual(launch("second"))
})

test("ignores the lock of a killed instance, even if another process now has its ID", () => {
    writeFileSync(join(folder, "instance"), `${process.ppid} from an earlier life`)
    expect(acquireInstanceLock(folder, launch("next"), () => {})).toBe(true)
})
