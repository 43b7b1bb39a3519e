import { expect, test } from "vitest"
import { pickAudioTrack, pickHlsAudioTrack } from "./default-audio-track"

const english = { number: 1, language: "eng", default: true }

test.each([
    ["jpn,eng", [english, { number: 2, language: "jpn" }, { number: 3, language: "jpn", default: true }], 3],
    ["", [{ number: 1, forced: true }, { number: 2 }], 1],
    ["kor", [{ number: 1 }, { number: 2 }], undefined],
])('for the preferred languages "%s" and the tracks %j, picks %s', (languages, tracks, number) => {
    expect(pickAudioTrack(languages, tracks)).toBe(number)
})

test("picks the HLS audio track in the preferred language, or else the default one", () => {
    const tracks = [
        { id: 0, name: "English", language: "en", default: false },
        { id: 1, name: "Japanese", language: "ja", default: true },
    ]
    expect(["english", "kor"].map((languages) => pickHlsAudioTrack(languages, tracks))).toEqual([0, 1])
})
