import { expect, test } from "vitest"
import { cn } from "@/ui/foundation/class-names"
import { formatBytes } from "./format-bytes"
import { getLogLineLook } from "./log-line"

test.each([
    [0, "0 B"],
    [1023, "1023 B"],
    [1024, "1 KB"],
    [1536, "1.5 KB"],
    [1_048_575, "1024 KB"],
    [1_048_576, "1 MB"],
])("formats %d bytes as %s", (count, text) => {
    expect(formatBytes(count)).toBe(text)
})

test("a line with several levels combines their styles", () => {
    expect(cn(getLogLineLook("a", 0))).toBe("bg-gray-800")
    expect(cn(getLogLineLook("a |ERR| b |WRN|", 1))).toBe("bg-red-700 text-orange-300")
})
