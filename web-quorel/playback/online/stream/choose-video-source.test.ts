import { expect, test } from "vitest"
import { chooseVideoSource, listServerSources } from "./choose-video-source"

test.each([
    ["the source with the stored label", "720P ", ["1080p", "720p"], "720p"],
    ["the source with the stored resolution", "1080p", ["720p", "1080p (default)"], "1080p (default)"],
    ["the source with the stored label instead of an automatic one", "720p", ["auto", "720p"], "720p"],
    ["the first automatic or default source", undefined, ["480p", "default", "auto"], "default"],
    ["the source in the best quality", "240p", ["480p", "Server 1080p", "720p"], "Server 1080p"],
    ["the default source in the best quality", undefined, ["720p", "720p default", "default"], "720p default"],
    ["any source if none has a known quality", undefined, ["HD", "SD"], "HD"],
    ["nothing if there are no sources", "720p", [], undefined],
])("selects %s", (_, stored, qualities, expected) => {
    const sources = qualities.map((quality) => ({ quality }))
    expect(chooseVideoSource(sources, stored)?.quality).toBe(expected)
})

test("lists each video of a server once", () => {
    const video = { server: "a", url: "/1", quality: "720p" }
    const others = [
        { ...video, server: "b" },
        { ...video, url: "/2" },
    ]
    expect(listServerSources([video, { ...video }, ...others], "a")).toEqual([video, others[1]])
})
