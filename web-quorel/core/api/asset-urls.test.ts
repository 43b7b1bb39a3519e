/*
 * Checks both URL builders: one encodes a whole path as a single segment, the other swaps a
 * leading placeholder for the server's folder.
 */
import { expect, test } from "vitest"
import { getAssetUrl, resolveLocalAssetsUrl } from "./asset-urls"

test.each([
    ["backgrounds\\my bg.png", "backgrounds%2Fmy%20bg.png"],
    ["/wallpaper (1).jpg", "wallpaper%20%281%29.jpg"],
    ["空.png", "%E7%A9%BA.png"],
])("encodes the asset path %s as a single URL segment", (path, segment) => {
    expect(getAssetUrl(path)).toBe(`http://127.0.0.1:43211/assets/${segment}`)
})

// The placeholder counts only at the start, so the second URL stays unchanged.
test.each([
    ["{{LOCAL_ASSETS}}/covers/21.jpg", "http://127.0.0.1:43211/offline-assets/covers/21.jpg"],
    ["https://example.org/{{LOCAL_ASSETS}}.jpg", "https://example.org/{{LOCAL_ASSETS}}.jpg"],
    ["", ""],
])("the image %j has the URL %j", (image, url) => {
    expect(resolveLocalAssetsUrl(image)).toBe(url)
})
