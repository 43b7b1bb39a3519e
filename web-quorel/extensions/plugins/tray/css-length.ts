/**
 * Converts a CSS length to a number of pixels. A plain length is converted directly, while the
 * content of `calc()` is split into tokens and evaluated by recursive descent, with each operand
 * that has a unit going through the same conversion. Viewport and font size are read on every
 * call, so a result holds only until they change.
 */
const PIXELS_PER_INCH = 96
const WITH_UNIT = /[a-z%]$/

/**
 * Returns 0 for an empty string or an invalid `calc()`, and NaN for any other string that doesn't start with a number.
 */
export function cssLengthToPixels(length: string): number {
    const text = length.trim()
    if (!text.startsWith("calc(")) return convertLength(text)
    try {
        // Only the outer pair is removed. With a viewport 800 pixels high, "calc(100vh - 20px)"
        // leaves "100vh - 20px", which gives 780.
        return evaluate(text.replace(/^calc\(/, "").replace(/\)$/, ""))
    } catch (error) {
        console.error("Error evaluating calc() expression:", error)
        return 0
    }
}

function convertLength(text: string): number {
    const number = Number.parseFloat(text || "0")
    // The unit is the word right after the number. A percent sign doesn't match, so "50%" yields
    // 50.
    const [, unit = ""] = /[\d.-]([a-z_]\w*)$/i.exec(text) ?? []
    return number * getPixels(unit.toLowerCase())
}

function getPixels(unit: string): number {
    const { documentElement } = document
    const width = window.innerWidth || documentElement.clientWidth
    const height = window.innerHeight || documentElement.clientHeight
    switch (unit) {
        case "rem":
        case "em":
            // No element is passed in, so both units use the root's font size: at 16px, "1.5em" is
            // 24.
            return Number.parseFloat(getComputedStyle(documentElement).fontSize)
        case "in":
            return PIXELS_PER_INCH
        case "cm":
            return (PIXELS_PER_INCH * 10) / 25.4
        case "mm":
            return PIXELS_PER_INCH / 25.4
        case "q":
            return PIXELS_PER_INCH / 25.4 / 4
        case "pt":
            return PIXELS_PER_INCH / 72
        case "pc":
            return PIXELS_PER_INCH / 6
        case "vh":
            return height / 100
        case "vw":
            return width / 100
        case "vmin":
            return Math.min(width, height) / 100
        case "vmax":
            return Math.max(width, height) / 100
        default:
            return 1
    }
}

/** Evaluates numbers, lengths, the four operators and parentheses. Throws for anything else. */
function evaluate(expression: string): number {
    const tokens = expression.match(/[\d.]+(?:[a-z]+|%)?|\S/g) ?? []

    // Removes and returns the next token only if it is expected. At the end of the input it
    // returns undefined, which ends the loops below.
    const take = (...expected: string[]) => (expected.includes(tokens[0] ?? "") ? tokens.shift() : undefined)

    function readSum(): number {
        let sum = readProduct()
        // Looping instead of recursing groups from the left: 10 - 4 - 3 is 3, not 9. Operands are
        // whole products, so 2 + 3 * 4 is 14.
        for (let sign = take("+", "-"); sign; sign = take("+", "-")) {
            sum += sign === "+" ? readProduct() : -readProduct()
        }
        return sum
    }

    function readProduct(): number {
        let product = readFactor()
        for (let operator = take("*", "/"); operator; operator = take("*", "/")) {
            product = operator === "*" ? product * readFactor() : product / readFactor()
        }
        return product
    }

    function readFactor(): number {
        if (take("-")) return -readFactor()
        if (take("(")) {
            const sum = readSum()
            if (!take(")")) throw new SyntaxError("A parenthesis isn't closed")
            return sum
        }
        // "the end" converts to NaN, so an incomplete expression such as "1px +" throws below.
        const token = tokens.shift() ?? "the end"
        const number = WITH_UNIT.test(token) ? convertLength(token) : Number(token)
        if (Number.isNaN(number)) throw new SyntaxError(`Expected a number instead of ${token}`)
        return number
    }

    const result = readSum()
    // Without this check, "1px 2px" would pass as 1.
    if (tokens.length) throw new SyntaxError(`Unexpected ${tokens[0]}`)
    return result
}
