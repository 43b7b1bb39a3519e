import { expect, test } from "vitest"
import { isMagnetLink } from "@/core/browser/web-address"
import { readMagnetLink } from "./magnet-link"

test.each([
    ["magnet:?xt=urn:btih:abc", true],
    ["  MAGNET:?xt=urn:btih:abc\n", true],
    ["https://lamp.example/magnet:?xt=urn:btih:abc", false],
    ["magnet", false],
    ["", false],
])("whether %j is a magnet link: %s", (text, expected) => {
    expect(isMagnetLink(text)).toBe(expected)
})

test.each([
    ["magnet:?xt=urn:btih:aB1&dn=Lamp+%5B01-12%5D&tr=udp%3A%2F%2Fx.example", "aB1", "Lamp [01-12]"],
    ["MAGNET:?dn=%E6%8F%90%E7%81%AF&xt=URN:BTIH:aB1", "aB1", "提灯"],
    ["magnet:?xt=urn%3Abtih%3AaB1&dn=", "aB1", "Magnet link"],
    ["magnet:?xt=urn:btmh:1220cd&xt=urn:btih:aB1&dn=100%", "aB1", "100%"],
    ["magnet:?xt=urn:btmh:1220cd&dn=urn:btih:no", undefined, "urn:btih:no"],
    ["magnet:?xt=urn:btih:&dn=Lamp", undefined, "Lamp"],
    ["magnet:?dn=Lamp", undefined, "Lamp"],
    ["magnet:?", undefined, "Magnet link"],
])("%s", (link, infoHash, name) => {
    expect(readMagnetLink(link)).toMatchObject({ infoHash, name, magnetLink: link, link })
})
