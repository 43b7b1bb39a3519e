import { expect, test } from "vitest"
import { getServerBaseUrl } from "@/core/api/server-address"
import { buildPageUrl } from "./use-chapter-page-url"

const getPageUrl = buildPageUrl({ proxy: "&token=p", localPage: "?token=l" })

test.each<[what: string, args: Parameters<typeof getPageUrl>, address: string]>([
    ["a page from a source", ["https://a.example/1.png?x=1", false, {}], "https://a.example/1.png?x=1"],
    [
        "a page that needs headers",
        ["https://a.example/1.png", false, { Referer: "https://a.example/" }],
        "/api/v1/image-proxy?url=https%3A%2F%2Fa.example%2F1.png&headers=%7B%22Referer%22%3A%22https%3A%2F%2Fa.example%2F%22%7D&token=p",
    ],
    [
        "a downloaded page",
        ["p/1001/Ch #1?/0 1.png", true, { Referer: "a" }],
        "/manga-downloads/p/1001/Ch %231%3F/0 1.png",
    ],
    [
        "a local page, even if marked as downloaded",
        ["{{manga-local-assets}}/a b/1.png", true],
        "/api/v1/manga/local-page/%7B%7Bmanga-local-assets%7D%7D%2Fa%20b%2F1.png?token=l",
    ],
])("builds the URL of %s", (_, args, address) => {
    expect(getPageUrl(...args)).toBe(address.startsWith("/") ? getServerBaseUrl() + address : address)
})
