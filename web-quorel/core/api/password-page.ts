import { removeStoredText } from "../state/local-storage"
import { SERVER_AUTH_TOKEN_KEY } from "../state/server-auth-token"

const PASSWORD_PAGE = "/public/auth"

let redirectStarted = false

/** Forgets the token and asks for the password, with one navigation however many requests fail together. */
export function redirectToPasswordPage(): void {
    removeStoredText(SERVER_AUTH_TOKEN_KEY)
    if (redirectStarted || location.pathname.startsWith(PASSWORD_PAGE)) return
    redirectStarted = true
    location.replace(PASSWORD_PAGE)
}
