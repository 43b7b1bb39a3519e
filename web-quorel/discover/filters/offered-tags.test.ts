import { expect, test } from "vitest"
import { getOfferedTags, keepOfferedTags } from "./offered-tags"

test("adult tags are offered, and count, only where they are wanted", () => {
    expect(getOfferedTags(true)).toHaveLength(417)
    expect(getOfferedTags(false)).toHaveLength(349)
    expect(getOfferedTags(false)).not.toContain("Omegaverse")
    expect(keepOfferedTags(["Omegaverse", "Travel"], false)).toEqual(["Travel"])
    expect(keepOfferedTags(["Omegaverse", "Travel"], true)).toEqual(["Omegaverse", "Travel"])
})

test("the tags are in order whatever their case", () => {
    const tags = getOfferedTags(true)
    expect(tags.indexOf("POV")).toBe(tags.indexOf("Post-Apocalyptic") + 1)
})
