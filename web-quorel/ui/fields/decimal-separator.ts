/**
 * Thousands, parted by points or by commas: "1,234,567"; in India "12,34,567". Zeros in front are those of a field that
 * held 0; alone, they begin a decimal.
 */
const THOUSANDS = /^[^\d.,]*0*[1-9]\d{0,2}([.,])(\d{2,3}\1)*\d{3}[^\d.,]*$/
const SEPARATORS = /[.,]/g

/**
 * The text as the locale writes numbers, without thousands: people write "7,5" or "7.5", "1,234.5" or "1.234,5",
 * whatever the locale says.
 */
export function toOwnSeparators(text: string, locale: string): string {
    const last = lastSeparator(text)
    if (last === -1) return text
    const own = ownDecimal(locale)
    const hasDecimal = decimalIn(text, own) !== ""
    return text.replace(SEPARATORS, (_separator, index) => (hasDecimal && index === last ? own : ""))
}

/** Whether all separators but the last one part thousands. */
export function partsThousandsBefore(text: string): boolean {
    const before = text.slice(0, Math.max(0, lastSeparator(text)))
    return lastSeparator(before) === -1 || THOUSANDS.test(before) || THOUSANDS.test(text)
}

/**
 * The text after digits have come or gone. What has parted thousands becomes no decimal separator by that: "1,500"
 * without its last digit is 150.
 */
export function keepThousands(previous: string, text: string, locale: string): string {
    const own = ownDecimal(locale)
    const decimal = decimalIn(text, own)
    return decimal && decimal !== decimalIn(previous, own) ? text.replace(SEPARATORS, "") : text
}

/** Which separator the decimals of the text begin with, if any. */
function decimalIn(text: string, own: string): string {
    const last = lastSeparator(text)
    const separator = text.charAt(last)
    // A single one before three digits is the locale's: "1.500" is 1.5 in English, and 1500 in German.
    const isOwn = separator === own && text.indexOf(separator) === last
    return THOUSANDS.test(text) && !isOwn ? "" : separator
}

const lastSeparator = (text: string) => Math.max(text.lastIndexOf(","), text.lastIndexOf("."))

/** Kept, since a format takes long to make for what every key asks several times. */
const ownDecimals: Record<string, string> = {}

function ownDecimal(locale: string): string {
    ownDecimals[locale] ??= new Intl.NumberFormat(locale).format(1.5).charAt(1)
    return ownDecimals[locale]
}
