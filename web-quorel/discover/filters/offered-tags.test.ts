/*
 * Checks the tag lists against the real tag data, so the expected counts must be updated whenever
 * tags are added or removed.
 */
import { expect, test } from "vitest"
import { getOfferedTags, keepOfferedTags } from "./offered-tags"

test("offers adult tags, and keeps selected ones, only if adult content is included", () => {
    expect(getOfferedTags(true)).toHaveLength(417)
    expect(getOfferedTags(false)).toHaveLength(349)
    expect(getOfferedTags(false)).not.toContain("Omegaverse")
    expect(keepOfferedTags(["Omegaverse", "Travel"], false)).toEqual(["Travel"])
    expect(keepOfferedTags(["Omegaverse", "Travel"], true)).toEqual(["Omegaverse", "Travel"])
})

test("sorts the tags regardless of case", () => {
    const tags = getOfferedTags(true)
    // Ignoring case, "Post" comes before "POV" because s precedes v. A case-sensitive sort would
    // put "POV" first.
    expect(tags.indexOf("POV")).toBe(tags.indexOf("Post-Apocalyptic") + 1)
})
