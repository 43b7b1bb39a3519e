/*
 * Checks which colors end up on the root element as a preview starts and ends, first with the
 * saved colors enabled and then with them disabled. The steps build on each other, because the
 * store and the element keep their state between them.
 */
import { act, render } from "@testing-library/react"
import { expect, test } from "vitest"
import { appStore } from "../state/app-store"
import { colorPreviewAtom } from "../state/color-preview"
import { serverStatusAtom } from "../state/server-status"
import { ColorSettingsApplier } from "./color-settings-applier"

test("a preview replaces the saved colors until it ends", () => {
    const { style } = document.documentElement
    const previewed = { backgroundColor: "#ffffff", accentColor: "#6152df" }
    // Called without colors, this sets the atom to undefined, which ends the preview.
    const preview = (colors?: typeof previewed) => act(() => appStore.set(colorPreviewAtom, colors))
    const save = (enableColorSettings: boolean) =>
        act(() =>
            appStore.set(serverStatusAtom, { themeSettings: { enableColorSettings, backgroundColor: "#0a050d" } }),
        )

    render(<ColorSettingsApplier />)
    save(true)
    expect(style.getPropertyValue("--background")).toBe("#0a050d")
    preview(previewed)
    expect(style.getPropertyValue("--background")).toBe("#ffffff")
    preview()
    expect(style.getPropertyValue("--background")).toBe("#0a050d")

    save(false)
    // The length counts the inline properties, so 0 proves that the effect's cleanup has removed
    // them all.
    expect(style).toHaveLength(0)
    preview(previewed)
    expect(style.getPropertyValue("--background")).toBe("#ffffff")
    preview()
    expect(style).toHaveLength(0)
})
