const UNITS = ["B", "KB", "MB", "GB", "TB"]

/** Such as "1.5 KB". */
export function formatFileSize(bytes: number): string {
    let size = bytes
    let unit = 0
    while (size >= 1024 && unit < UNITS.length - 1) {
        size /= 1024
        unit++
    }
    return `${size.toFixed(1)} ${UNITS[unit]}`
}
