/**
 * Matches numbers with thousands separators: "1,234,567", "12,34,567" as in India, or "01,234" if the user typed after
 * an existing 0. Doesn't match "0,500", which is a decimal number.
 */
const THOUSANDS = /^[^\d.,]*0*[1-9]\d{0,2}([.,])(\d{2,3}\1)*\d{3}[^\d.,]*$/
const SEPARATORS = /[.,]/g

/** Replaces the full-width characters that Japanese and Chinese input methods type, such as "８．５" or "8。5". */
export const toHalfWidth = (text: string) =>
    text.replace(/[！-～]/g, (sign) => sign.normalize("NFKC")).replace(/[。｡]/g, ".")

/**
 * Removes thousands separators and replaces the decimal separator with that of the locale. Accepts "1,234.5" as well as
 * "1.234,5" in any locale.
 */
export function toLocaleSeparators(text: string, locale: string): string {
    const last = lastSeparator(text)
    if (last === -1) return text
    const own = ownDecimal(locale)
    const hasDecimal = decimalIn(text, own) !== ""
    return text.replace(SEPARATORS, (_separator, index) => (hasDecimal && index === last ? own : ""))
}

/** Whether all separators except the last one are thousands separators. */
export function hasValidThousands(text: string): boolean {
    const before = text.slice(0, Math.max(0, lastSeparator(text)))
    return lastSeparator(before) === -1 || THOUSANDS.test(before) || THOUSANDS.test(text)
}

/**
 * Called after digits were added or characters were deleted. Removes all separators if a thousands separator would now
 * be read as a decimal separator: "1,500" without its last digit becomes "150", not "1,50".
 */
export function keepThousands(previous: string, text: string, locale: string): string {
    const own = ownDecimal(locale)
    const decimal = decimalIn(text, own)
    return decimal && decimal !== decimalIn(previous, own) ? text.replace(SEPARATORS, "") : text
}

/** Returns the text's decimal separator, or an empty string if there is none. */
function decimalIn(text: string, own: string): string {
    const last = lastSeparator(text)
    const separator = text.charAt(last)
    // A single separator before three digits is ambiguous, so the locale decides: "1.500" is 1.5 in English, but 1500
    // in German.
    const isOwn = separator === own && text.indexOf(separator) === last
    return THOUSANDS.test(text) && !isOwn ? "" : separator
}

const lastSeparator = (text: string) => Math.max(text.lastIndexOf(","), text.lastIndexOf("."))

/**
 * Decimal separators by locale. Cached, because creating a number format is slow and each key press needs the separator
 * several times.
 */
const ownDecimals: Record<string, string> = {}

function ownDecimal(locale: string): string {
    ownDecimals[locale] ??= new Intl.NumberFormat(locale).format(1.5).charAt(1)
    return ownDecimals[locale]
}
