import { expect, test } from "vitest"
import { cn } from "./class-names"

test.each([
    [["h-9 text-sm", "h-12"], "text-sm h-12"],
    [["rounded-lg", "rounded-full"], "rounded-full"],
    [["hover:bg-subtle text-muted", "text-white"], "hover:bg-subtle text-white"],
    [["text-muted hover:text-white", "hover:text-brand"], "text-muted hover:text-brand"],
    [["data-[current=true]:bg-subtle", "bg-paper"], "data-[current=true]:bg-subtle bg-paper"],
    [["p-4 md:p-8", "p-gutter"], "md:p-8 p-gutter"],
    [["ease-quick shadow-float", "ease-glide shadow-none"], "ease-glide shadow-none"],
    [["text-2xs text-muted-highlight", "text-sm"], "text-muted-highlight text-sm"],
    [["animate-pulse", "animate-indeterminate"], "animate-indeterminate"],
    [["hover:lift", "hover:bg-none"], "hover:bg-none"],
    [["z-overlay", "z-recorder-dialog"], "z-recorder-dialog"],
    [["relative z-5", "z-full-player"], "relative z-full-player"],
    [["focus-ring", "inset-focus-ring"], "inset-focus-ring"],
    [["UI-Badge__root h-6", "UI-Mine h-8"], "UI-Badge__root UI-Mine h-8"],
    [[{ "flex gap-2": true, hidden: false }, null, 0, "", "gap-4"], "flex gap-4"],
    [[false, undefined, null], ""],
])("cn(%j) returns %j", (classes, merged) => {
    expect(cn(...classes)).toBe(merged)
})
