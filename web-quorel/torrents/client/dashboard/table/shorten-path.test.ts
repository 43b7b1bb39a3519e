import { expect, it } from "vitest"
import { shortenPath } from "./shorten-path"

it.each([
    ["/home/user/Downloads/Anime/Show Name/Season 1", "/home/.../Anime/Show Name/Season 1"],
    ["/data/an-extremely-wide-folder-for-torrents", "/data/an-extrem...er-for-torrents"],
    ["D:\\Media\\Anime\\Some Long Show Title [1080p]\\Episode 01.mkv", "D:\\...\\Episode 01.mkv"],
    // Paths with a backslash are split only at backslashes.
    ["D:\\Media\\Anime\\Some Long Show Title\\A/B\\Episode 01.mkv", "D:\\...\\A/B\\Episode 01.mkv"],
    [
        "/home/user/葬送のフリーレン/葬送のフリーレン 第二期 第一話 旅立ちの章 そして新しい仲間.mkv",
        "/home/.../葬送のフリーレン 第二期 第一話 旅立ちの章 そして新しい仲間.mkv",
    ],
    [`/${"a".repeat(34)}/`, `/${"a".repeat(34)}/`],
    [`/${"a".repeat(35)}`, `/${"a".repeat(14)}...${"a".repeat(15)}`],
    ["/", "/"],
    [undefined, ""],
])("shortens %s to %s", (path, shown) => {
    expect(shortenPath(path)).toBe(shown)
})
