/*
 * Checks in which situations `sandboxSwitches` returns `--no-sandbox`, without depending on the
 * machine that runs the tests. Each row of the table describes a system, from which the test
 * builds a fake `process` and fake answers of the two file functions. The result must then be the
 * one switch or an empty list.
 */
import { readFileSync, statSync } from "node:fs"
import { expect, onTestFinished, test, vi } from "vitest"
import { sandboxSwitches } from "./electron-sandbox"

vi.mock("node:fs", () => ({ readFileSync: vi.fn(), statSync: vi.fn() }))
vi.spyOn(console, "log").mockReturnValue()

/**
 * The leading 0o100000 marks a regular file, as in a real `stat` result. The tested code masks it:
 * 0o104755 & 0o7777 is 0o4755, the required mode.
 */
const fromRoot = { uid: 0, mode: 0o104755 }
const fromUser = { uid: 1000, mode: 0o100755 }

// With restriction "1", a helper must both belong to root and have the setuid bit, so separate
// rows break one condition each. With "0" or no restriction file, the helper doesn't matter.
test.each([
    { who: "root", platform: "linux", restriction: "0", helper: fromRoot, isOff: true },
    { who: "a user", platform: "linux", restriction: "1", helper: fromUser, isOff: true },
    { who: "a user", platform: "linux", restriction: "1", helper: undefined, isOff: true },
    { who: "a user", platform: "linux", restriction: "1", helper: { ...fromRoot, mode: 0o100755 }, isOff: true },
    { who: "a user", platform: "linux", restriction: "1", helper: fromRoot, isOff: false },
    { who: "a user", platform: "linux", restriction: "0", helper: fromUser, isOff: false },
    { who: "a user", platform: "linux", restriction: undefined, helper: fromUser, isOff: false },
    { who: "root", platform: "darwin", restriction: undefined, helper: undefined, isOff: false },
])("on $platform with restriction $restriction, $who starts Electron without its sandbox: $isOff", (system) => {
    vi.stubGlobal("process", { platform: system.platform, getuid: () => (system.who === "root" ? 0 : 1000) })
    // Registered before the assertion, so the real `process` returns even if the test fails.
    onTestFinished(() => void vi.unstubAllGlobals())
    vi.mocked(readFileSync).mockImplementation(() => {
        if (system.restriction === undefined) throw new Error("ENOENT")
        // The line break imitates the system's file, so the comparison with "1" only works on
        // trimmed text.
        return `${system.restriction}\n`
    })
    vi.mocked(statSync).mockReturnValue(system.helper as ReturnType<typeof statSync>)
    expect(sandboxSwitches("/electron/dist/electron")).toEqual(system.isOff ? ["--no-sandbox"] : [])
})
