const UNITS = ["B", "KB", "MB", "GB", "TB"]

/** Formats a size in bytes: 1500000 becomes "1.5 MB". */
export function readableSize(bytes: number): string {
    const power = Math.min(Math.floor(Math.log10(Math.max(bytes, 1)) / 3), UNITS.length - 1)
    return `${Number((bytes / 1000 ** power).toFixed(1))} ${UNITS[power]}`
}
