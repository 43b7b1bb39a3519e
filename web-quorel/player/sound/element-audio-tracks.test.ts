import { expect, test } from "vitest"
import { numberAudioTracks } from "./element-audio-tracks"

const english = { number: 1, language: "eng" }
const japanese = { number: 2, language: "jpn" }

test.each([
    ["whose ids are the numbers in the file", ["1", "2"], [english, japanese], [1, 2]],
    ["whose ids start at 0", ["0", "1"], [english, japanese], [1, 2]],
    ["if the element has more tracks than the file", ["7", "8", "x"], [english, japanese], [1, 2, 2]],
])("assigns numbers to the element's tracks %s", (_, ids, known, numbers) => {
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
])("matches the browser's tracks %j to the file's track numbers %j", (languages, numbers) => {
    const tracks = languages.map((language) => ({ id: "x", language }))
    expect(numberAudioTracks(tracks, [english, japanese, { number: 3, language: "ger" }])).toEqual(numbers)
})
