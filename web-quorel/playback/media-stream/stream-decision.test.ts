import { expect, test } from "vitest"
import { decideStream } from "./stream-decision"

const DIRECT_ONLY = { directPlayOnly: true }
const PREFERS_TRANSCODING = { disableAutoSwitchToDirectPlay: true }

test.each([
    ["transcode", true, {}, { type: "switch", to: "direct" }],
    ["direct", true, {}, { type: "play" }],
    ["transcode", false, {}, { type: "play" }],
    ["direct", false, {}, { type: "switch", to: "transcode" }],
    ["transcode", true, PREFERS_TRANSCODING, { type: "play" }],
    ["direct", true, PREFERS_TRANSCODING, { type: "play" }],
    ["transcode", true, { ...PREFERS_TRANSCODING, ...DIRECT_ONLY }, { type: "switch", to: "direct" }],
    ["transcode", false, DIRECT_ONLY, { type: "refuse" }],
    ["direct", false, DIRECT_ONLY, { type: "refuse" }],
] as const)(
    "decides what to do with a %s stream (codecs supported: %s, settings: %j)",
    (streamType, isSupported, settings, decision) => {
        expect(decideStream({ streamType }, isSupported, settings)).toEqual(decision)
    },
)
