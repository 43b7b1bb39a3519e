/*
 * Checks the label and the extra text of menu options for subtitle, MKV audio, HLS audio and
 * caption tracks, with a table of finished options and expected texts.
 */
import { expect, test } from "vitest"
import {
    toCaptionTrackOption,
    toHlsAudioTrackOption,
    toMkvAudioTrackOption,
    toSubtitleManagerTrackOption,
} from "./track-options"

/**
 * Fills in the fields that don't affect the label, so each row names only what matters to it. A
 * field in track overrides the one given here.
 */
const subtitles = (track: object) =>
    toSubtitleManagerTrackOption({ type: "event", number: 3, forced: false, default: false, ...track })

test.each([
    [subtitles({ label: "English", language: "eng", codecID: "S_TEXT/ASS" }), "English", "ENG/ASS"],
    [subtitles({ label: "eng", language: "eng", codecID: "S_TEXT/ASS" }), "eng", undefined],
    [subtitles({ label: "English", language: "eng", codecID: "S_VOBSUB" }), "English", "ENG/unknown"],
    [subtitles({ label: "English", language: "eng" }), "English", "ENG"],
    [subtitles({ languageIETF: "en-GB" }), "EN-GB", undefined],
    [toMkvAudioTrackOption({ number: 2, language: "jpn" }), "JPN", "JPN"],
    [toHlsAudioTrackOption({ id: 0, name: "", default: false }), "Track 1", undefined],
    [toCaptionTrackOption({ number: 0, label: "French", language: "fr", selected: false }), "French", "FR"],
    [toCaptionTrackOption({ number: 0, label: "", language: "fr", selected: false }), "FR", "FR"],
    [toCaptionTrackOption({ number: 0, label: "", selected: false }), "Track 1", undefined],
])("labels %j as %s, with %s next to it", (option, label, moreInfo) => {
    expect(option).toMatchObject({ label })
    // Compared separately so that a row with undefined fails if any extra text is present.
    expect(option.moreInfo).toBe(moreInfo)
})
