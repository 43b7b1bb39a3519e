import { expect, test } from "vitest"
import { chooseVideoSource, listServerSources } from "./choose-video-source"

test.each([
    ["the stored label", "720P ", ["1080p", "720p"], "720p"],
    ["the stored resolution", "1080p", ["720p", "1080p (default)"], "1080p (default)"],
    ["the first of automatic and default ones", undefined, ["480p", "default", "auto"], "default"],
    ["the best", "240p", ["480p", "Server 1080p", "720p"], "Server 1080p"],
    ["the default one of the best", undefined, ["720p", "720p default", "default"], "720p default"],
    ["any when none names its quality", undefined, ["HD", "SD"], "HD"],
    ["nothing without a source", "720p", [], undefined],
])("%s is chosen", (_, stored, qualities, expected) => {
    const sources = qualities.map((quality) => ({ quality }))
    expect(chooseVideoSource(sources, stored)?.quality).toBe(expected)
})

test("a server's videos are listed once each", () => {
    const video = { server: "a", url: "/1", quality: "720p" }
    const others = [
        { ...video, server: "b" },
        { ...video, url: "/2" },
    ]
    expect(listServerSources([video, { ...video }, ...others], "a")).toEqual([video, others[1]])
})
