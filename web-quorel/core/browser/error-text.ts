/** What a failure says, or else what is to be said of it. */
export function getErrorText(error: unknown, otherwise = String(error)): string {
    return (error instanceof Error && error.message) || otherwise
}
