import { scaleBytes } from "@/ui/foundation/byte-size"

const POWERS: Record<string, number> = { k: 1, m: 2, g: 3, t: 4 }

/** Converts a string such as "1.5 MB/s" to bytes per second. */
export function parseSpeed(text: string | null | undefined): number {
    const [, digits = "", unit = ""] = /^([\d.]+)\s*([a-z/]+)/i.exec(text ?? "") ?? []
    return (Number.parseFloat(digits) || 0) * 1024 ** (POWERS[unit.charAt(0).toLowerCase()] ?? 0)
}

export function formatSpeed(bytes: number): string {
    if (!bytes) return "0 KB/s"
    if (bytes < 1) return "0 B/s"
    const { amount, power, unit } = scaleBytes(bytes)
    return `${amount.toFixed(power < 2 ? 0 : 1)} ${unit}/s`
}
