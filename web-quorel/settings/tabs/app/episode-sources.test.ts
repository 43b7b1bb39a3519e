import { expect, test } from "vitest"
import { listEpisodeSources } from "./episode-sources"

const labels = (...args: Parameters<typeof listEpisodeSources>) => listEpisodeSources(...args).map(({ label }) => label)

test("only what the server has switched on is offered, plugins by their name", () => {
    expect(labels(undefined, [], "-")).toEqual(["Automatic", "Local library"])
    const status = { debridSettings: { enabled: true }, settings: { library: { enableOnlinestream: true } } }
    const extensions = [
        { id: "b", name: "Zeta" },
        { id: "a", name: "Old" },
        { id: "a", name: "Alpha", tabName: "Watch" },
    ]
    expect(labels(status, extensions, "library")).toEqual([
        "Automatic",
        "Local library",
        "Debrid streaming",
        "Online streaming",
        "Watch (Alpha)",
        "Zeta",
    ])
})

test("a removed plugin stays chosen", () => {
    expect(listEpisodeSources({}, [], "ext:gone").at(-1)).toEqual({ value: "ext:gone", label: "Unavailable plugin" })
})
