import { expect, test } from "vitest"
import { parseCommandInput } from "./parse-command-input"

test.each<[input: string, isCommand: boolean, command: string, args: string[]]>([
    ["", false, "", []],
    ["/", true, "", []],
    ["/search ", true, "search", [""]],
    ["/anime steins  gate", true, "anime", ["steins", "gate"]],
    [" /anime steins", false, "", ["/anime", "steins"]],
    ["anime", false, "nime", []],
])("parses %j", (input, isCommand, command, args) => {
    expect(parseCommandInput(input)).toEqual({ isCommand, command, args })
})
