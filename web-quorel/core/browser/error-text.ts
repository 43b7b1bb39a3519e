/**
 * Returns an `Error`'s message, or `otherwise` if that's empty or missing.
 */
export function getErrorText(error: unknown, otherwise = String(error)): string {
    return (error instanceof Error && error.message) || otherwise
}
