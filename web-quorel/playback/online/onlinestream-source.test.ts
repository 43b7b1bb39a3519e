import { expect, test } from "vitest"
import { listOnlinestreamServers, onlinestreamFailoverKey, parseOnlinestreamQuality } from "./onlinestream-source"

test.each([
    ["Server 1080P HD", "1080p"],
    [" 720p ", "720p"],
    ["Auto", "auto"],
    ["10800p", null],
    ["HD", null],
    [undefined, null],
])("parses the label %s as the quality %s", (label, quality) => {
    expect(parseOnlinestreamQuality(label)).toBe(quality)
})

test("lists the names of servers, without duplicates and empty names", () => {
    const videoSources = ["a", "", "b", "a", undefined].map((server) => ({ server }))
    expect(listOnlinestreamServers({ videoSources })).toEqual(["a", "b"])
    expect(listOnlinestreamServers(undefined)).toEqual([])
})

test("leaves unknown parts of a source's key empty", () => {
    expect(onlinestreamFailoverKey("p", undefined, 3)).toBe("p::3")
})
