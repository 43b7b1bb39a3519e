import { STYLE_SHEET_TOKENS } from "../style-sheet-tokens"

/** The steps of keyframes, such as "50% {}", look like rules but have no selectors to scope. */
const KEYFRAMES = /^\s*@(-\w+-)?keyframes\b/i

/** Limits the rules to the siblings that follow the `scope` element and to their descendants. */
export function scopeStyleSheet(css: string, scope: string): string {
    let scoped = ""
    /** The text before the next brace or semicolon, split at its commas. */
    let head = [""]
    let openBrackets = 0
    /**
     * Number of open braces in a block that is copied unchanged, which is either a rule's content or a list of
     * keyframes.
     */
    let openBraces = 0

    for (const [token] of css.matchAll(STYLE_SHEET_TOKENS)) {
        if (openBraces > 0) {
            scoped += token
            if (token === "{") openBraces++
            if (token === "}") openBraces--
        } else if (token === "{") {
            const text = head.join(",")
            const isAtRule = text.trimStart().startsWith("@")
            scoped += isAtRule
                ? `${text}{`
                : `${head.flatMap((selector) => scopeSelector(selector, scope)).join(", ")} {`
            if (!isAtRule || KEYFRAMES.test(text)) openBraces = 1
            head = [""]
            openBrackets = 0
        } else if (token === "}" || (token === ";" && openBrackets === 0)) {
            scoped += head.join(",") + token
            head = [""]
        } else if (token === "," && openBrackets === 0) {
            head.push("")
        } else if (!token.startsWith("/*")) {
            if (token === "(" || token === "[") openBrackets++
            if (token === ")" || token === "]") openBrackets--
            head.push(head.pop() + token)
        }
    }
    return scoped + head.join(",")
}

function scopeSelector(selector: string, scope: string): string[] {
    return [`${scope} ~ * ${selector.trim()}`, `${scope} ~ ${selector.trim()}`]
}
