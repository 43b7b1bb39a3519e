type Log = (message: string, ...values: unknown[]) => void

export interface Logger {
    info: Log
    success: Log
    warn: Log
    warning: Log
    error: Log
    trace: Log
}

/** Writes one area's lines to the console. */
export function createLogger(area: string): Logger {
    // The method is looked up at each call, so that whoever records the console also gets these lines.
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
