/** Returns the error's message, or `otherwise` if there is none. */
export function getErrorText(error: unknown, otherwise = String(error)): string {
    return (error instanceof Error && error.message) || otherwise
}
