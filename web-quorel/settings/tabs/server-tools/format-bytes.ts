const UNITS = ["B", "KB", "MB", "GB", "TB"]

/** "1.5 KB" */
export function formatBytes(count: number): string {
    if (!count) return "0 B"
    const unit = Math.min(Math.floor(Math.log(count) / Math.log(1024)), UNITS.length - 1)
    return `${Math.round((count / 1024 ** unit) * 100) / 100} ${UNITS[unit]}`
}
