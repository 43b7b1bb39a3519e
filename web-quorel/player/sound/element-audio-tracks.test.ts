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

test.each([
    [["jpn"], [2]],
    [
        ["", "eng"],
        [2, 1],
    ],
    [
        ["kor", "jpn"],
        [1, 2],
    ],
    [
        ["eng", "eng"],
        [1, 2],
    ],
])("of three voices the browser has %j: those are %j", (languages, numbers) => {
    const tracks = languages.map((language) => ({ id: "x", language }))
    expect(numberAudioTracks(tracks, [english, japanese, { number: 3, language: "ger" }])).toEqual(numbers)
})
