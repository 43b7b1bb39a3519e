import { scaleBytes } from "@/ui/foundation/byte-size"

/** Returns a string such as "1.5 KB". */
export function formatBytes(count: number): string {
    const { amount, unit } = scaleBytes(count)
    return `${Math.round(amount * 100) / 100} ${unit}`
}
