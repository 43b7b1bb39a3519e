import { expect, test } from "vitest"
import { EmbeddedSubtitleTrack } from "./embedded-subtitle-track"

const header = "[V4+ Styles]\r\nStyle: Default,Arial\r\nStyle: Default,Arial\r\nStyle: Sign ,Arial\r\n\0"

test("converts a style's name to its number in the script, counting duplicate styles", () => {
    const track = new EmbeddedSubtitleTrack({ codecPrivate: header })
    const styles = ["Default", "Sign", "", "unknown"].map(
        (style, startTime) => track.record({ startTime, text: "Hi", extraData: { style } })?.Style,
    )
    expect(styles).toEqual([1, 3, 1, 1])
    expect(track.hasSeveralStyles).toBe(true)
    expect(track.header.endsWith("\n")).toBe(true)
})

test("keeps a line's position and effect", () => {
    const extraData = { marginL: "10", marginR: "20", marginV: "30", layer: "2", readOrder: "7", effect: "Banner;5" }
    const line = new EmbeddedSubtitleTrack({}).record({ text: "Hi", extraData })
    expect(line).toMatchObject({ MarginL: 10, MarginR: 20, MarginV: 30, Layer: 2, ReadOrder: 7, Effect: "Banner;5" })
})

test("records a line only once", () => {
    const track = new EmbeddedSubtitleTrack({})
    const named = { startTime: 5, duration: 100, text: "Hi", extraData: { _id: "7" } }
    expect(track.record(named)).toMatchObject({ Start: 5, Duration: 100, Text: "Hi", ReadOrder: 1 })
    expect(track.record({ ...named, text: "Hello" })).toBeUndefined()
    expect(track.record({ startTime: 5, duration: 100, text: "Hi" })).toBeDefined()
    expect(track.record({ startTime: 5, duration: 100, text: "Hi" })).toBeUndefined()
})
