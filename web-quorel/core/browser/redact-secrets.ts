import {
    ADDRESS_LOGIN,
    SECRET_NAME as NAME,
    SECRET_PARAMETER as PARAMETER,
    TRACKER_KEY,
} from "../../../src/secret-names"

const BLANK = "***"

const SECRET = `${NAME}s?`

const SECRET_NAME = new RegExp(`${SECRET}$`, "i")

/** White space, including escaped line breaks and tabs in nested JSON. */
const GAP = String.raw`(?:\s|\\+[nrt])*`

/**
 * Matches the beginning of a secret JSON member, such as `"token":"` or `"cookies":["`. In nested JSON, backslashes
 * precede the quotes.
 */
const SECRET_MEMBER = new RegExp(String.raw`(?<!\\)(\\*)"[\w-]*${SECRET}\1"${GAP}:${GAP}(\[${GAP})?\1"`, "gi")

const NEXT_ITEM = new RegExp(String.raw`\\*"${GAP},${GAP}\\*"`, "y")

/** Includes `headers`, because the URL of the stream proxy contains request headers such as cookies. */
const SECRET_PARAMETER = `(?:${PARAMETER}|headers)`

const SECRET_PARAMETERS = [
    // Parameters in URLs and form data. `(?!=)` excludes comparisons in code, such as `token==value`.
    new RegExp(String.raw`((?<![\w-])${SECRET_PARAMETER}=)(?!=)[^&#\s"'<>\\]+`, "gi"),
    // Parameters of a URL that is encoded in another URL.
    new RegExp(String.raw`(%(?:3F|26|23)${SECRET_PARAMETER}%3D)(?:(?!%26|%23)[^&#\s"'<>\\])+`, "gi"),
]

/** An authorization header outside of JSON. Its scheme, such as "Bearer", isn't redacted. */
const AUTHORIZATION_HEADER = /(\bauthorization\s*[:=]\s*["'`]?(?:[a-z]+ )?)[^\s"'`\\,;]+/gi

/**
 * Replaces passwords, keys and tokens in data that may leave this machine, such as logs. Call this before truncating
 * text. Otherwise the name that identifies a secret, such as "token=", may be missing.
 */
export function redactSecrets<Value>(value: Value): Value {
    return blankValue(value) as Value
}

function blankValue(value: unknown, name = ""): unknown {
    if (typeof value === "string") return value && SECRET_NAME.test(name) ? BLANK : blankText(value)
    if (typeof value !== "object" || value === null) return value
    if (Array.isArray(value)) return value.map((item) => blankValue(item, name))
    return Object.fromEntries(Object.entries(value).map(([member, content]) => [member, blankValue(content, member)]))
}

function blankText(text: string): string {
    return [...SECRET_PARAMETERS, AUTHORIZATION_HEADER]
        .reduce((blanked, secret) => blanked.replace(secret, `$1${BLANK}`), blankJson(text))
        .replace(ADDRESS_LOGIN, `${BLANK}@`)
        .replace(TRACKER_KEY, BLANK)
}

function blankJson(text: string): string {
    let blanked = ""
    let rest = 0
    for (const { start, end } of findSecretValues(text)) {
        if (start < rest || start === end) continue
        blanked += text.slice(rest, start) + BLANK
        rest = end
    }
    return blanked + text.slice(rest)
}

function* findSecretValues(text: string): Generator<{ start: number; end: number }> {
    for (const match of text.matchAll(SECRET_MEMBER)) {
        const [opening, backslashes = "", bracket] = match
        NEXT_ITEM.lastIndex = match.index + opening.length
        do {
            const start = NEXT_ITEM.lastIndex
            const end = findValueEnd(text, start, backslashes.length)
            yield { start, end }
            NEXT_ITEM.lastIndex = end
        } while (bracket && NEXT_ITEM.test(text))
    }
}

/**
 * Returns the end of a value: the first quote with no more escaping than the opening one, or the end of truncated text.
 */
function findValueEnd(text: string, start: number, openingBackslashes: number): number {
    const quotes = /(?<!\\)(\\*)"/g
    quotes.lastIndex = start
    for (let quote = quotes.exec(text); quote; quote = quotes.exec(text)) {
        const backslashes = quote[1]?.length ?? 0
        const own = countOwnBackslashes(backslashes)
        if (own <= openingBackslashes) return quote.index + backslashes - own
    }
    return text.length
}

/**
 * Returns how many of the backslashes before a quote escape the quote itself: 0, 1, 3, 7 and so on, depending on how
 * deeply the JSON is nested. The other backslashes are part of the text.
 */
function countOwnBackslashes(backslashes: number): number {
    return (backslashes ^ (backslashes + 1)) >> 1
}
