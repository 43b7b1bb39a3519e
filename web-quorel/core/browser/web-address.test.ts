import { expect, test } from "vitest"
import { toWebAddress } from "./web-address"

test.each([
    ["https://anilist.co/anime/7", true],
    ["HTTP://localhost:8080", true],
    ["javascript:alert(1)", false],
    ["anilist.co/anime/7", false],
    ["", false],
    [null, false],
])("accepts %j as a web address: %s", (address, isAccepted) => {
    expect(toWebAddress(address)).toBe(isAccepted ? address : undefined)
})
