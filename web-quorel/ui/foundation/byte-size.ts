const UNITS = ["B", "KB", "MB", "GB", "TB"]

/** Converts bytes to the largest unit in which the amount is at least 1. 1 KB is 1024 bytes. */
export function scaleBytes(bytes: number) {
    let amount = bytes
    let power = 0
    while (amount >= 1024 && power < UNITS.length - 1) {
        amount /= 1024
        power++
    }
    return { amount, power, unit: UNITS[power] }
}
