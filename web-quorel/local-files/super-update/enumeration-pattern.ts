/** Maximum value of `padding`. Longer numbers wouldn't fit into a file name. */
const LONGEST_PADDING = 255

/** Replaces each `${}` or `${start=5;increment=2;padding=3}` with the item's number. */
export function applyEnumerationPattern(text: string, itemIndex: number): string {
    return text.replaceAll("${}", String(itemIndex)).replace(/\$\{([^}]+)\}/g, (_, inside: string) => {
        const settings = readSettings(inside)
        const number = (settings.get("start") ?? 0) + itemIndex * (settings.get("increment") || 1)
        const padding = Math.min(settings.get("padding") ?? 0, LONGEST_PADDING)
        return (number < 0 ? "-" : "") + String(Math.abs(number)).padStart(padding, "0")
    })
}

function readSettings(text: string): Map<string, number> {
    const settings = new Map<string, number>()
    for (const setting of text.split(";")) {
        const [key = "", value = ""] = setting.split("=")
        const number = Number.parseInt(value, 10)
        if (!Number.isNaN(number)) settings.set(key.trim(), number)
    }
    return settings
}
