import { expect, test } from "vitest"
import { describeUnsaved } from "./describe-unsaved"

test.each([
    [2, 1, "You have not saved 2 anime and 1 manga that you're currently watching and reading."],
    [2, 0, "You have not saved 2 anime that you're currently watching."],
    [0, 3, "You have not saved 3 manga that you're currently reading."],
])("describes %i unsaved anime and %i unsaved manga", (anime, manga, text) => {
    expect(describeUnsaved(anime, manga)).toBe(text)
})
