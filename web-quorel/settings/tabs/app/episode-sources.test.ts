/*
 * Checks which episode sources are listed, in what order, and how repeated or removed plugins are
 * handled.
 */
import { expect, test } from "vitest"
import { listEpisodeSources } from "./episode-sources"

/**
 * Reduces the options to their labels, so the expectations show only content and order.
 */
const labels = (...args: Parameters<typeof listEpisodeSources>) => listEpisodeSources(...args).map(({ label }) => label)

test("offers only sources that are enabled on the server, and sorts plugins by label", () => {
    expect(labels(undefined, [], "-")).toEqual(["Automatic", "Local library"])
    const status = { debridSettings: { enabled: true }, settings: { library: { enableOnlinestream: true } } }
    const extensions = [
        { id: "b", name: "Zeta" },
        { id: "a", name: "Old" },
        { id: "a", name: "Alpha", tabName: "Watch" },
    ]
    // The second entry with id "a" replaces the first, so "Old" is gone. "Watch (Alpha)" precedes
    // "Zeta" although "b" was passed first. Torrent streaming is absent because the status has no
    // settings for it.
    expect(labels(status, extensions, "library")).toEqual([
        "Automatic",
        "Local library",
        "Debrid streaming",
        "Online streaming",
        "Watch (Alpha)",
        "Zeta",
    ])
})

test("keeps a removed plugin as an option while it is selected", () => {
    expect(listEpisodeSources({}, [], "ext:gone").at(-1)).toEqual({ value: "ext:gone", label: "Unavailable plugin" })
})
