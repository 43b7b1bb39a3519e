import { readStoredText, removeStoredText, storeText } from "../state/local-storage"
import { SERVER_AUTH_TOKEN_KEY } from "../state/server-auth-token"

const PASSWORD_PAGE = "/public/auth"
const REFUSAL_KEY = "tov-server-password-refusal"

let redirectStarted = false

/** Forgets the token and asks for the password, with one navigation however many requests fail together. */
export function redirectToPasswordPage(): void {
    removeStoredText(SERVER_AUTH_TOKEN_KEY)
    if (redirectStarted || location.pathname.startsWith(PASSWORD_PAGE)) return
    redirectStarted = true
    location.replace(PASSWORD_PAGE)
}

/** Leaves word for the password page, which loads anew. */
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
