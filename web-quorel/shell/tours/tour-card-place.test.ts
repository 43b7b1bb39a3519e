/*
 * Checks where the tour card goes, first the chosen side and then the position, with plain numbers
 * and no DOM. Each case gives a spotlight in a window of 1000 by 800, and the expected left and
 * top.
 */
import { expect, test } from "vitest"
import { type Box, type CardSide, chooseTourPlacement, positionTourCard } from "./tour-card-place"

const VIEWPORT = { width: 1000, height: 800 }
const CARD = { width: 340, height: 200 }
const box = (left: number, top: number, width: number, height: number): Box => ({ left, top, width, height })

// In the first case, the card is centred at 400 + 50 - 170 = 280 and starts 12 below the
// spotlight, at 162. A spotlight at 538 leaves 800 - 600 = 200 below, exactly the card's height,
// so the bottom is kept, but the margin moves the card up to 584. One pixel lower, 199 is too
// little, and the top wins with 527.
test.each<{ what: string; spotlight: Box; card?: typeof CARD; preferred?: CardSide; side: CardSide; at: number[] }>([
    { what: "no preferred side", spotlight: box(400, 100, 100, 50), side: "bottom", at: [280, 162] },
    { what: "exactly enough room below", spotlight: box(400, 538, 100, 50), side: "bottom", at: [280, 600 - 16] },
    { what: "too little room below", spotlight: box(400, 539, 100, 50), side: "top", at: [280, 327] },
    {
        what: "enough room at the preferred side",
        spotlight: box(500, 300, 100, 50),
        preferred: "left",
        side: "left",
        at: [148, 225],
    },
    {
        what: "too little room at the preferred side",
        spotlight: box(100, 300, 100, 50),
        preferred: "left",
        side: "right",
        at: [212, 225],
    },
    { what: "target at the left edge of the window", spotlight: box(8, 300, 50, 50), side: "bottom", at: [16, 362] },
    {
        what: "target at the right edge of the window",
        spotlight: box(940, 300, 50, 50),
        side: "bottom",
        at: [644, 362],
    },
    {
        what: "too little room everywhere, equal above and below",
        spotlight: box(0, 100, 1000, 600),
        side: "bottom",
        at: [330, 584],
    },
    {
        what: "too little room everywhere, equal except below",
        spotlight: box(92, 92, 816, 700),
        side: "top",
        at: [330, 16],
    },
    {
        what: "too little room everywhere, most at the right and left",
        spotlight: box(90, 0, 820, 800),
        side: "right",
        at: [644, 300],
    },
    {
        what: "card too wide for the window",
        spotlight: box(0, 0, 9, 9),
        card: { width: 990, height: 9 },
        side: "bottom",
        at: [-6, 21],
    },
    {
        what: "card too high for the window",
        spotlight: box(500, 0, 9, 9),
        card: { width: 340, height: 790 },
        side: "bottom",
        at: [334.5, -6],
    },
])("$what: places the card at the $side", ({ spotlight, card = CARD, preferred, side, at }) => {
    expect(chooseTourPlacement(spotlight, card, VIEWPORT, preferred)).toBe(side)
    // Uses the expected side, so the position is computed for the side named in the case. A card
    // of width 990 gets 1000 - 16 - 990 = -6: if both margins can't be kept, the right or bottom
    // one wins.
    const { left, top } = positionTourCard(spotlight, card, VIEWPORT, side)
    expect([left, top]).toEqual(at)
})
