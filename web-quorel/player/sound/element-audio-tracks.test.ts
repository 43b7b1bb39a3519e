import { expect, test } from "vitest"
import { numberAudioTracks } from "./element-audio-tracks"

const english = { number: 1, language: "eng" }
const japanese = { number: 2, language: "jpn" }

test.each([
    ["ids are the file's numbers", ["1", "2"], [english, japanese], [1, 2]],
    ["ids count from 0", ["0", "1"], [english, japanese], [1, 2]],
    ["there are more than the file has", ["7", "8", "x"], [english, japanese], [1, 2, 2]],
])("when the element's %s", (_, ids, known, numbers) => {
    const tracks = ids.map((id) => ({ id, language: "" }))
    expect(numberAudioTracks(tracks, known)).toEqual(numbers)
})

test("a voice that the browser leaves out is not taken for another", () => {
    expect(numberAudioTracks([{ id: "0", language: "jpn" }], [english, japanese])).toEqual([2])
})
