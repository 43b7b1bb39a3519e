import { expect, test } from "vitest"
import { getCustomSourceProviderId, getCustomSourceSiteUrl, isCustomSourceMediaId } from "./custom-source-media"

test.each([
    ["ext_custom_source_film-club|END|https://club.example/7", "film-club", "https://club.example/7"],
    ["ext_custom_source_film-club|END|https://club.example/7|END|more", "film-club", "https://club.example/7"],
    ["https://anime.example/7", "https://anime.example/7", "https://anime.example/7"],
    ["", undefined, undefined],
    [undefined, undefined, undefined],
])("reads the extension ID and the page's URL from %s", (siteUrl, provider, page) => {
    expect(getCustomSourceProviderId({ siteUrl })).toBe(provider)
    expect(getCustomSourceSiteUrl({ siteUrl })).toBe(page)
})

test.each([
    [2147483647, false],
    [2147483648, true],
    [undefined, false],
])("the ID %s belongs to a custom source: %s", (mediaId, isCustom) => {
    expect(isCustomSourceMediaId(mediaId)).toBe(isCustom)
})
