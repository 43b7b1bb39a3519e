const UNITS = ["B", "KB", "MB", "GB", "TB"]

/** The largest unit that the bytes fill, and how many of it they are. */
export function scaleBytes(bytes: number) {
    let amount = bytes
    let power = 0
    while (amount >= 1024 && power < UNITS.length - 1) {
        amount /= 1024
        power++
    }
    return { amount, power, unit: UNITS[power] }
}
