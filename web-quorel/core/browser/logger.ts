type Log = (message: string, ...values: unknown[]) => void

export interface Logger {
    info: Log
    success: Log
    warn: Log
    warning: Log
    error: Log
    trace: Log
}

/** Returns a logger that writes to the console and starts each line with the area's name. */
export function createLogger(area: string): Logger {
    // Look up the method on each call, because the issue recorder replaces `console.warn` and `console.error`.
    const write =
        (method: "info" | "warn" | "error" | "debug"): Log =>
        (message, ...values) =>
            console[method](`[${area}] ${message}`, ...values)

    return {
        info: write("info"),
        success: write("info"),
        warn: write("warn"),
        warning: write("warn"),
        error: write("error"),
        trace: write("debug"),
    }
}
