/*
 * Checks which controls are visible and where the control bar sits. The placement tests mostly get
 * their zone from `pointerZoneAt`, so they also pin the zone boundaries.
 */
import { expect, test } from "vitest"
import { findControlsInView, placeControlBar } from "./control-bar-visibility"
import { type PointerZone, pointerZoneAt } from "./pointer-zone"

test.each([
    { who: "idle", mouse: "none", fingerOrNarrow: "none" },
    { who: "paused", mouse: "without-bar", fingerOrNarrow: "all" },
    { who: "isUserActive", mouse: "without-bar", fingerOrNarrow: "all" },
    { who: "isBusy", mouse: "all", fingerOrNarrow: "all" },
])(
    "if $who, the visible controls are $mouse with a mouse in a wide window, otherwise $fingerOrNarrow",
    ({ who, mouse, fingerOrNarrow }) => {
        // `who` names the one member to set to true. "idle" isn't a member of the situation, so it
        // leaves all the others false.
        const find = (showsBarOnApproach: boolean) =>
            findControlsInView({ paused: false, isUserActive: false, isBusy: false, showsBarOnApproach, [who]: true })
        expect([find(true), find(false)]).toEqual([mouse, fingerOrNarrow])
    },
)

const WHOLE = { isVisible: true, shift: 0 }
/**
 * The shift equals `HIDDEN_BAR_SHIFT`.
 */
const GONE = { isVisible: false, shift: 300 }
/** Only the timeline is visible. */
const PEEKING = { isVisible: true, shift: 48 }

// The pair 499 and 500 pins the start of the hover zone, 100 px above the bottom edge. Far from
// the bar, at 400, a paused player still shows the timeline, while a playing one shows nothing.
// Holding the bar shows it whole wherever the pointer is, so captions rise by 50 instead of 20.
test.each([
    { state: "playing", pointerTop: 400, shows: GONE, captionLift: 0 },
    { state: "playing", pointerTop: 450, shows: PEEKING, captionLift: 20 },
    { state: "playing", pointerTop: 499, shows: PEEKING, captionLift: 20 },
    { state: "playing", pointerTop: 500, shows: WHOLE, captionLift: 50 },
    { state: "paused", pointerTop: 400, shows: PEEKING, captionLift: 20 },
    { state: "held", pointerTop: 400, shows: WHOLE, captionLift: 50 },
    { state: "held", pointerTop: 590, shows: WHOLE, captionLift: 50 },
])(
    "places the control bar in the state $state, with the pointer $pointerTop px below the top of a 600 px high player",
    ({ state, pointerTop, shows, captionLift }) => {
        const zone = pointerZoneAt(pointerTop, 600, false)
        const place = placeControlBar({
            paused: state === "paused",
            isHeld: state === "held",
            zone,
            isMiniPlayer: false,
        })
        expect(place).toEqual({ ...shows, captionLift })
    },
)

// In a player 225 px high, the bar is approached from 100 px above the bottom edge and hovered
// from 50 px. The shift is 36 instead of 48 because the button row is lower.
test("uses a smaller bar and smaller pointer zones in the mini-player", () => {
    const zones: PointerZone[] = [124, 125, 175].map((top) => pointerZoneAt(top, 225, true))
    expect(zones).toEqual(["outside", "approaching", "hover"])
    expect(placeControlBar({ paused: true, isHeld: false, zone: "outside", isMiniPlayer: true }).shift).toBe(36)
})

// Without a zone, a paused player doesn't count as peeking, so the lift is 50 rather than 20. Only
// `isHeld` can show the bar here.
test("keeps subtitles above the whole control bar when touch input shows the bar", () => {
    const place = placeControlBar({ paused: true, isHeld: true, zone: undefined, isMiniPlayer: false })
    expect(place).toEqual({ ...WHOLE, captionLift: 50 })
})
