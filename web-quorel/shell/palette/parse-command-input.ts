import type { ParsedCommand } from "@/core/state/tov-command-injectables"

export function parseCommandInput(input: string): ParsedCommand {
    const [word = "", ...args] = input.split(/\s+/)
    return { isCommand: input.startsWith("/"), command: word.slice(1), args }
}
