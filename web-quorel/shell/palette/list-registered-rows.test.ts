import { expect, test } from "vitest"
import type { TovCommandContextValue, TovCommandInjectable, TovCommandItem } from "@/core/state/tov-command-injectables"
import { findBestRow, listRegisteredRows } from "./list-registered-rows"

const row = (value: string, more: Partial<TovCommandItem> = {}): TovCommandItem => ({
    id: value,
    value,
    render: () => value,
    onSelect: () => {},
    ...more,
})

function list(input: string, ...groups: TovCommandInjectable[]): Record<string, string[]> {
    const registered = new Map(groups.map((group, index) => [String(index), group]))
    const headings = listRegisteredRows(registered, { input } as TovCommandContextValue)
    return Object.fromEntries([...headings].map(([heading, items]) => [heading, items.map(({ id }) => id)]))
}

test("groups rows of several screens by heading, sorted by priority and then in their original order", () => {
    const episodes = { items: [row("1", { heading: "Episodes" }), row("2", { heading: "Episodes" }), row("loose")] }
    const others = { items: [row("next", { heading: "Episodes", priority: 1 }), row("3", { heading: "Episodes" })] }
    const listed = list("", episodes, others)
    expect(listed).toEqual({ Episodes: ["next", "1", "2", "3"], Custom: ["loose"] })
    expect(Object.keys(listed)).toEqual(["Episodes", "Custom"])
})

const items = [row("Refresh"), row("Lock files")]
const includes = { showBasedOnInput: "includes" } as const
const startsWith = { showBasedOnInput: "startsWith" } as const

test.each<[name: string, input: string, group: TovCommandInjectable, listed: string[]]>([
    ["lists all rows without `showBasedOnInput`", "zzz", { items }, ["Refresh", "Lock files"]],
    ["lists all rows for an empty input", "", { items, ...startsWith }, ["Refresh", "Lock files"]],
    [
        "lists a row that starts with the input, even if the group's filter rejects it",
        "lock F",
        { items, filter: () => false },
        ["Lock files"],
    ],
    ["matches any part of a row, ignoring case", "FRES", { items, ...includes }, ["Refresh"]],
    ["matches only the start of a row", "files", { items, ...startsWith }, []],
    [
        "applies `showBasedOnInput` of both the row and the group",
        "f",
        { items: [row("of", startsWith), row("fe")], ...includes },
        ["fe"],
    ],
    [
        "applies the group's filter function",
        "2",
        { items, filter: ({ item, input }) => item.value.length > +input + 5 },
        ["Lock files"],
    ],
    ["leaves out a hidden row", "", { items: [row("a", { shouldShow: () => false }), row("b")] }, ["b"]],
    ["leaves out a hidden group", "", { items, shouldShow: ({ ctx }) => ctx.input !== "" }, []],
    ["leaves out ordinary groups if the input is a command", "/", { items, filter: () => true }, []],
    [
        "keeps groups for commands if the input is a command",
        "/r",
        { items, isCommand: true },
        ["Refresh", "Lock files"],
    ],
])("%s", (_name, input, group, listed) => {
    expect(list(input, group)).toEqual(listed.length > 0 ? { Custom: listed } : {})
})

test.each([
    ["2", "Episode 2 - Rain"],
    ["episode 2", "Episode 2 - Rain"],
    ["EPISODE 12", "Episode 12 - 2 Kites"],
    ["kites", "Episode 12 - 2 Kites"],
    ["kite", undefined],
    ["rain 2", undefined],
    [" ", undefined],
])("the best match for %j is %j", (input, meant) => {
    const rows = [
        row("Episode 12 - 2 Kites", { number: "12" }),
        row("Episode 20", { number: "20" }),
        row("Episode 2 - Rain", { number: "2" }),
    ]
    expect(findBestRow(rows, input)?.value).toBe(meant)
})
