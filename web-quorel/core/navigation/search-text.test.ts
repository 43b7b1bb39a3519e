import { expect, test } from "vitest"
import { parseAddress } from "./search-text"

test.each([
    ["/entry?id=21&tab=episodes", { path: "/entry", search: { id: 21, tab: "episodes" } }],
    ["/entry?id=007&n=1e3&f=+1.5+", { path: "/entry", search: { id: 7, n: 1000, f: 1.5 } }],
    [
        "/search?q=&blank=+&title=Infinity&x=1x",
        { path: "/search", search: { q: "", blank: " ", title: "Infinity", x: "1x" } },
    ],
    ["/search?genre=Action&genre=Slice%20of+Life", { path: "/search", search: { genre: "Slice of Life" } }],
    ["?tab=ui", { path: "", search: { tab: "ui" } }],
    ["/search?a=1?b=2", { path: "/search", search: { a: 1 } }],
    ["/auth/callback#access_token=a%20b?c#d", { path: "/auth/callback", search: {}, hash: "access_token=a%20b?c#d" }],
])("parses %s", (address, parts) => {
    expect(parseAddress(address)).toEqual(parts)
})
