import { homedir, hostname, userInfo } from "node:os"
import { app } from "electron"

/** A rule that replaces one specific value in logs, such as the user's name. */
export interface LiteralLogRedaction {
    value: string
    replacement: "<HOME>" | "<USER>" | "<HOST>"
    caseInsensitive: boolean
    /** True if the value is only replaced where it's a whole word. */
    wholeToken: boolean
    /** True if the value is a folder's path, which is also replaced at the start of longer paths. */
    pathPrefix: boolean
}

const SHORTEST_NAME = 3

/** Returns the rules with the longest values first, so that a home folder is replaced before the user's name in it. */
export function getLiteralLogRedactions(): LiteralLogRedaction[] {
    const { HOME, USERPROFILE, USER, USERNAME, LOGNAME } = process.env
    const isWindows = process.platform === "win32"
    const homes = [app.getPath("home"), homedir(), HOME, USERPROFILE].flatMap((folder) => getPathVariants(folder ?? ""))
    const names = [USER, USERNAME, LOGNAME, readAccountName()]
    const rules: LiteralLogRedaction[] = [
        ...distinct(homes).map((value) => ({
            value,
            replacement: "<HOME>" as const,
            caseInsensitive: isWindows,
            wholeToken: false,
            pathPrefix: true,
        })),
        ...distinct(names, SHORTEST_NAME).map((value) => ({
            value,
            replacement: "<USER>" as const,
            caseInsensitive: isWindows,
            wholeToken: true,
            pathPrefix: false,
        })),
        ...distinct([hostname()], SHORTEST_NAME).map((value) => ({
            value,
            replacement: "<HOST>" as const,
            caseInsensitive: true,
            wholeToken: true,
            pathPrefix: false,
        })),
    ]
    return rules.sort((one, other) => other.value.length - one.value.length)
}

function distinct(values: (string | undefined)[], shortest = 1): string[] {
    const texts = values.map((value) => value?.trim() ?? "")
    return [...new Set(texts)].filter(({ length }) => length >= shortest)
}

function readAccountName() {
    try {
        return userInfo().username
    } catch {
        // The system has no account for the user that runs this process.
    }
}

/** Returns the forms in which logs may contain a folder's path: with slashes, backslashes or escaped backslashes. */
export function getPathVariants(value: string): string[] {
    const path = value.trim().replace(/[/\\]+$/, "")
    if (!path) return []
    return [...new Set([path, path.replaceAll("\\", "/"), path.replaceAll("/", "\\"), path.replaceAll("\\", "\\\\")])]
}

/** Matches the start of a word. In a URL, the word may follow an encoded separator such as "%2F". */
const BEGINNING_OF_WORD = "(?:(?<![A-Za-z0-9._-])|(?<=%[0-9A-F]{2}))"
const END_OF_WORD = "(?![A-Za-z0-9._-])"

export function replaceLiteralLogValue(text: string, rule: LiteralLogRedaction): string {
    const value = rule.value.replace(/[\\^$.*+?()[\]{}|]/g, "\\$&")
    const before = rule.wholeToken ? BEGINNING_OF_WORD : ""
    const after = rule.wholeToken || rule.pathPrefix ? END_OF_WORD : ""
    return text.replace(new RegExp(before + value + after, rule.caseInsensitive ? "gi" : "g"), rule.replacement)
}
