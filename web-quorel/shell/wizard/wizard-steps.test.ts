import { expect, test } from "vitest"
import { findInvalidStep, SETUP_WIZARD_STEPS } from "./wizard-steps"

test.each([
    [["libraryPath"], "library"],
    [["vlcPort"], "player"],
    [["mpcPort"], "player"],
    [["qbittorrentPort"], "torrents"],
    [["qbittorrentPort", "vlcPort"], "player"],
    [["debridApiKey"], undefined],
])("errors in %j open the step %s", (fields, id) => {
    const step = findInvalidStep(Object.fromEntries(fields.map((name) => [name, { type: "invalid_type" }])))
    expect(SETUP_WIZARD_STEPS[step ?? -1]?.id).toBe(id)
})
