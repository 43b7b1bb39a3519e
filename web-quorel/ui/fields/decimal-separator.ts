/**
 * The text with the field's own separators: people write "7,5" or "7.5", whatever the field's locale says. What is
 * grouped as the field itself groups, such as "1,234", stays.
 */
export function toOwnSeparators(text: string, decimal: string): string {
    const group = decimal === "." ? "," : "."
    const ownNumber = new RegExp(`^\\s*-?\\d{1,3}(\\${group}\\d{3})+(\\${decimal}\\d*)?\\s*$`)
    if (ownNumber.test(text)) return text
    const last = Math.max(text.lastIndexOf(","), text.lastIndexOf("."))
    // One that comes again parts thousands.
    const isDecimal = text.indexOf(text.charAt(last)) === last
    return text.replace(/[.,]/g, (_separator, index) => (isDecimal && index === last ? decimal : ""))
}
