import { readStoredText, removeStoredText, storeText } from "../state/local-storage"
import { SERVER_AUTH_TOKEN_KEY } from "../state/server-auth-token"

const PASSWORD_PAGE = "/public/auth"
const REFUSAL_KEY = "tov-server-password-refusal"

let redirectStarted = false

/**
 * Deletes the token and opens the password page. Navigates only once, even if several requests fail at the same time.
 */
export function redirectToPasswordPage(): void {
    removeStoredText(SERVER_AUTH_TOKEN_KEY)
    if (redirectStarted || location.pathname.startsWith(PASSWORD_PAGE)) return
    redirectStarted = true
    location.replace(PASSWORD_PAGE)
}

/** Stores an error message for the password page, because opening that page reloads the client. */
export function notePasswordRefusal(status: number): void {
    storeText(
        REFUSAL_KEY,
        status === 429
            ? "There were too many attempts. Wait a minute, then try again."
            : "The server did not accept the password. Check it and try again.",
    )
}

export function readPasswordRefusal(): string | null {
    return readStoredText(REFUSAL_KEY)
}

export function forgetPasswordRefusal(): void {
    removeStoredText(REFUSAL_KEY)
}
