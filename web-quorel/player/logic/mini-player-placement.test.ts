/*
 * Checks where the mini-player ends up by calling the placement functions in the order of a real
 * drag: the result of `draggedPlace` goes to `settledPlace`, and a later resize goes through
 * `refittedPlace`. The expected numbers follow from a 400 by 225 player in a 1280 by 800 window.
 */
import { expect, test } from "vitest"
import { draggedPlace, miniPlayerSize, refittedPlace, settledPlace, startingPlace } from "./mini-player-placement"

const desktop = { width: 1280, height: 800 }
/**
 * The margin of 20 gives x = 1280 - 400 - 20 and y = 800 - 225 - 20.
 */
const corner = { x: 860, y: 555, isTucked: false }

test("starts in the bottom right corner", () => {
    expect(miniPlayerSize(desktop)).toEqual({ width: 400, height: 225 })
    expect(startingPlace(desktop)).toEqual(corner)
    expect(miniPlayerSize({ width: 1000, height: 800 })).toEqual({ width: 300, height: 168.75 })
})

test.each([
    { wanted: { x: 300, y: 100 }, rests: { x: 100, y: 20 } },
    { wanted: { x: 700, y: 100 }, rests: { x: 860, y: 20 } },
    { wanted: { x: 300, y: 500 }, rests: { x: 100, y: 555 } },
    { wanted: { x: 1079, y: 500 }, rests: { x: 860, y: 555 } },
])("when dropped at $wanted.x, $wanted.y, moves to the corner at $rests.x, $rests.y", ({ wanted, rests }) => {
    expect(settledPlace(draggedPlace(wanted, desktop), desktop)).toEqual({ ...rests, isTucked: false })
})

test("when dragged past the right edge, stays tucked away until it is dragged back", () => {
    // 1080 is the smallest x that tucks the player away: 1280 - 400 / 2.
    const dragged = draggedPlace({ x: 1080, y: 300 }, desktop)
    expect(dragged).toEqual({ x: 1220, y: 300, isTucked: true })
    const tucked = settledPlace(dragged, desktop)
    expect(tucked).toEqual({ x: 1240, y: 300, isTucked: true })
    expect(refittedPlace(tucked, { width: 1100, height: 400 })).toEqual({ x: 1060, y: 155, isTucked: true })
    expect(settledPlace(draggedPlace({ x: 1000, y: 300 }, desktop), desktop).isTucked).toBe(false)
})

test("stays inside a window that shrinks, even to a phone's width", () => {
    expect(refittedPlace(corner, { width: 1100, height: 600 })).toEqual({ x: 680, y: 355, isTucked: false })
    // Here the right limit is 390 - 300 - 20 = 70, which is less than the usual left limit of 100,
    // so both limits become 70.
    expect(refittedPlace(corner, { width: 390, height: 844 }).x).toBe(70)
})
