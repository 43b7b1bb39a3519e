/*
 * Checks the CSS properties derived from the user's two colors, including their number and the
 * order of the scales.
 */
import { expect, test } from "vitest"
import { getColorProperties } from "./color-settings"

test("derives all surfaces and color scales from the two selected colors", () => {
    const properties = getColorProperties("#070707", "#6152DF")
    expect(properties).toMatchObject({
        "--background": "#070707",
        "--paper": "#0a0a0a",
        "--media-accent-color": "#6152df",
        "--color-brand-500": "97 82 223",
        "--border": "rgba(255, 255, 255, 0.08)",
    })
    // One background, 4 surfaces, 5 fixed values, 11 grays, 11 brand steps and 2 accent values.
    expect(Object.keys(properties)).toHaveLength(34)

    // Compares just the red channel: "97 82 223" gives 97.
    const brightnessOf = (name: string) => Number(properties[name]?.split(" ")[0])
    for (const scale of ["gray", "brand"]) {
        const steps = [950, 900, 800, 700, 600, 500, 400, 300, 200, 100, 50]
        const brightness = steps.map((step) => brightnessOf(`--color-${scale}-${step}`))
        // Sorts a copy, because `sort` would reorder the array being checked.
        expect(brightness).toEqual([...brightness].sort((a, b) => a - b))
    }
})

test("treats an invalid color as black", () => {
    expect(getColorProperties("midnight", "")).toMatchObject({
        "--background": "#000000",
        "--color-brand-500": "0 0 0",
    })
})
