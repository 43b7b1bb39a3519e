import { expect, test } from "vitest"
import { parseMpvConfig } from "./mpv-config"

test.each([
    ["--Sub_Font='Noto Sans' ", { "sub-font": "Noto Sans" }],
    ["deband", { deband: "yes" }],
    ["hwdec=no\r\nhwdec=auto", { hwdec: "auto" }],
    ["sub-color=#FFD700 # golden", { "sub-color": "#FFD700" }],
    ["sub-color = #FFD700 # 1 of 3 // really", { "sub-color": "#FFD700" }],
    ["title=a#b", { title: "a#b" }],
    ["ytdl-raw=proxy=http://there # home", { "ytdl-raw": "proxy=http://there" }],
    ["volume=50 // loud", { volume: "50" }],
    ["# deband=no\n// hwdec=no\n\n[film]\nhwdec=no", {}],
])("parses %j", (text, parsed) => {
    expect(parseMpvConfig(text).parsed).toEqual(parsed)
})

test("ignores invalid options and those that are reserved for the application", () => {
    expect(parseMpvConfig("vo=gpu\nwhat is this=1\nkeep_open=no")).toEqual({
        parsed: {},
        ignored: ["vo", "what is this", "keep-open"],
    })
    expect(parseMpvConfig(null)).toEqual({ parsed: {}, ignored: [] })
})
