import { expect, test, vi } from "vitest"
import { defineStyles } from "./part-styles"

vi.mock("./part-styles", () => ({ defineStyles: vi.fn((parts) => parts) }))

import.meta.glob(["../**/*.{ts,tsx}", "!../**/*.test.{ts,tsx}"], { eager: true })

/** Class names that don't match "UI-Family__part", but can't be changed, because users' style sheets select them. */
const OTHER_SPELLINGS: Record<string, string[]> = {
    root: ["UI-Button_root", "UI-IconButton_root"],
    label: ["UI-Checkbox_label"],
    itemLabel: ["UI-Checkbox_itemLabel"],
    removeItemButton: ["UI-Badge__removeItemButton"],
    inputContainer: ["UI-Command__input"],
    closeButton: ["UI-Badge__close-button"],
    fallbackIcon: ["UI-Avatar__fallback-icon"],
    icon: ["UI-Input__addons--icon"],
    addon: ["UI-Input__addons--addon"],
}

const PARTS_WITHOUT_HOOK = ["chevronOverlay", "chevronIcon"]

test('the first class of a part is named after the part, such as "UI-Alert__title"', () => {
    const parts = vi.mocked(defineStyles).mock.calls.flatMap(([table]) => Object.entries(table))
    const strays = parts
        .map(([part, build]) => ({ part, hook: build().split(" ")[0] ?? "" }))
        .filter(({ part }) => !PARTS_WITHOUT_HOOK.includes(part))
        .filter(({ part, hook }) => !new RegExp(`^UI-[A-Z][A-Za-z]*__${part}$`).test(hook))
        .filter(({ part, hook }) => !OTHER_SPELLINGS[part]?.includes(hook))

    expect(parts).not.toHaveLength(0)
    expect(strays).toEqual([])
})
