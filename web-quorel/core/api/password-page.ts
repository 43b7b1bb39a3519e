import { SERVER_AUTH_TOKEN_KEY } from "../state/server-auth-token"

const PASSWORD_PAGE = "/public/auth"

let redirectStarted = false

/** Forgets the token and asks for the password, with one navigation however many requests fail together. */
export function redirectToPasswordPage(): void {
    try {
        localStorage.removeItem(SERVER_AUTH_TOKEN_KEY)
    } catch {}
    if (redirectStarted || location.pathname.startsWith(PASSWORD_PAGE)) return
    redirectStarted = true
    location.replace(PASSWORD_PAGE)
}
