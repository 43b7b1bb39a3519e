import { STYLE_SHEET_TOKENS } from "../style-sheet-tokens"

/** Their steps look like rules. */
const KEYFRAMES = /^\s*@(-\w+-)?keyframes\b/i

/** The rules reach only what follows the element of the scope among its siblings, and what is inside that. */
export function scopeStyleSheet(css: string, scope: string): string {
    let scoped = ""
    /** What stands before the next brace or semicolon, parted at its commas. */
    let head = [""]
    let openBrackets = 0
    /** Inside a block that stays as it is: declarations, with the rules nested among them, or the steps of keyframes. */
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
