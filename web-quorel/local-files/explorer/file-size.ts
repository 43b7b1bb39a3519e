import { scaleBytes } from "@/ui/foundation/byte-size"

/** Returns text such as "1.5 KB". */
export function formatNodeSize(bytes: number): string {
    const { amount, unit } = scaleBytes(bytes)
    return `${amount.toFixed(1)} ${unit}`
}
