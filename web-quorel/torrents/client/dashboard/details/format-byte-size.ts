import { scaleBytes } from "@/ui/foundation/byte-size"

/** Such as "1.5 GB"; bytes are whole. */
export function formatByteSize(bytes: number | null | undefined): string {
    const { amount, power, unit } = scaleBytes(bytes ?? 0)
    return `${power ? amount.toFixed(1) : amount} ${unit}`
}
