import { app } from "electron"
import { afterEach, expect, test, vi } from "vitest"
import { setupChromiumFlags } from "./chromium-switches"

vi.mock("electron", () => ({ app: { commandLine: { appendSwitch: vi.fn() } } }))

afterEach(() => void vi.unstubAllEnvs())

const GPU_SWITCHES = ["force_high_performance_gpu", "force_low_power_gpu"]

test.each([
    [" On ", ["force_high_performance_gpu"]],
    ["1", ["force_high_performance_gpu"]],
    ["FALSE", ["force_low_power_gpu"]],
    ["2", []],
    [undefined, []],
])("videos may start without a click, on the GPU that the preference %j selects", (preference, gpuSwitches) => {
    vi.stubEnv("MPV_VORTA_HIGH_PERFORMANCE_GPU", preference)
    vi.mocked(app.commandLine.appendSwitch).mockClear()
    setupChromiumFlags()
    const { calls } = vi.mocked(app.commandLine.appendSwitch).mock
    const switches = new Map(calls.map(([name, value]) => [name, value]))
    expect(switches.get("autoplay-policy")).toBe("no-user-gesture-required")
    expect(GPU_SWITCHES.filter((name) => switches.has(name))).toEqual(gpuSwitches)
})
