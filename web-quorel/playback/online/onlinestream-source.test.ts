import { expect, test } from "vitest"
import { listOnlinestreamServers, onlinestreamFailoverKey, parseOnlinestreamQuality } from "./onlinestream-source"

test.each([
    ["Server 1080P HD", "1080p"],
    [" 720p ", "720p"],
    ["Auto", "auto"],
    ["10800p", null],
    ["HD", null],
    [undefined, null],
])("the label %s names the quality %s", (label, quality) => {
    expect(parseOnlinestreamQuality(label)).toBe(quality)
})

test("each server is listed once, those without a name not at all", () => {
    const videoSources = ["a", "", "b", "a", undefined].map((server) => ({ server }))
    expect(listOnlinestreamServers({ videoSources })).toEqual(["a", "b"])
    expect(listOnlinestreamServers(undefined)).toEqual([])
})

test("what is unknown leaves its place in the key empty", () => {
    expect(onlinestreamFailoverKey("p", undefined, 3)).toBe("p::3")
})
