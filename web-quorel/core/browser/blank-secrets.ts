import {
    ADDRESS_LOGIN,
    SECRET_NAME as NAME,
    SECRET_PARAMETER as PARAMETER,
    TRACKER_KEY,
} from "../../../src/secret-names"

const BLANK = "***"

const SECRET = `${NAME}s?`

const SECRET_NAME = new RegExp(`${SECRET}$`, "i")

/** In JSON text that stands in JSON text, line breaks are escaped. */
const GAP = String.raw`(?:\s|\\+[nrt])*`

/** Up to the opening quote of the value, or of the first one in a list. Each level of JSON adds backslashes to a quote. */
const SECRET_MEMBER = new RegExp(String.raw`(?<!\\)(\\*)"[\w-]*${SECRET}\1"${GAP}:${GAP}(\[${GAP})?\1"`, "gi")

const NEXT_ITEM = new RegExp(String.raw`\\*"${GAP},${GAP}\\*"`, "y")

/** The proxy's address holds the headers that a stream wants, cookies among them. */
const SECRET_PARAMETER = `(?:${PARAMETER}|headers)`

const SECRET_PARAMETERS = [
    // In an address, in a form's body. A second "=" makes it a comparison in code.
    new RegExp(String.raw`((?<![\w-])${SECRET_PARAMETER}=)(?!=)[^&#\s"'<>\\]+`, "gi"),
    // An address within another one.
    new RegExp(String.raw`(%(?:3F|26|23)${SECRET_PARAMETER}%3D)(?:(?!%26|%23)[^&#\s"'<>\\])+`, "gi"),
]

/** As it stands outside of JSON, with the name of its scheme. */
const AUTHORIZATION_HEADER = /(\bauthorization\s*[:=]\s*["'`]?(?:[a-z]+ )?)[^\s"'`\\,;]+/gi

/**
 * Takes passwords, keys and tokens out of what leaves this machine, and leaves everything else as it is. Texts may hold
 * addresses and JSON. Use it before a text is cut: half a secret has lost its name.
 */
export function blankSecrets<Value>(value: Value): Value {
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

/** The value ends at the first quote that isn't escaped more often than its opening one, or where the text was cut. */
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

/** Each level of escaping doubles the backslashes before a quote and adds one: 0, 1, 3, 7. The others are content. */
function countOwnBackslashes(backslashes: number): number {
    return (backslashes ^ (backslashes + 1)) >> 1
}
