import { expect, test, vi } from "vitest"
import { getGpuSwitch } from "./chromium-switches"

vi.mock("electron", () => ({}))

test.each([
    [" On ", "force_high_performance_gpu"],
    ["1", "force_high_performance_gpu"],
    ["FALSE", "force_low_power_gpu"],
    ["2", undefined],
    [undefined, undefined],
])("the GPU preference %j sets the switch %s", (preference, gpuSwitch) => {
    expect(getGpuSwitch(preference)).toBe(gpuSwitch)
})
