import { expect, test } from "vitest"
import { chooseToastPosition } from "./toast-position"

const bar = { top: 10, bottom: 50 }
const field = { top: 60, bottom: 100 }
const button = { top: 110, bottom: 150 }

test.each([
    { there: "nothing", controls: [], place: 8 },
    { there: "a bar", controls: [bar], place: 50 },
    { there: "a gap that is too small", controls: [bar, field], place: 100 },
    { there: "no free position", controls: [bar, bar, field, button, { top: 150, bottom: 400 }], place: 50 },
    { there: "a free current position", controls: [bar], current: 120, place: 120 },
    { there: "a button at the current position", controls: [bar, button], current: 120, place: 50 },
    { there: "a current position above the first one", controls: [], current: 0, place: 8 },
    { there: "a current position below the last one", controls: [bar], current: 350, place: 50 },
])("with $there, toasts start at $place", ({ controls, current, place }) => {
    expect(chooseToastPosition(controls, { first: 8, last: 300, height: 40, current })).toBe(place)
})
