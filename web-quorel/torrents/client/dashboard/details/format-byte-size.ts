import { scaleBytes } from "@/ui/foundation/byte-size"

/** Returns a string such as "1.5 GB". Sizes below 1 KB have no decimals. */
export function formatByteSize(bytes: number | null | undefined): string {
    const { amount, power, unit } = scaleBytes(bytes ?? 0)
    return `${power ? amount.toFixed(1) : amount} ${unit}`
}
