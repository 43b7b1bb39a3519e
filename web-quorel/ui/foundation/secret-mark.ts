/** Marks the fields that hold a password, key or token: recordings mask them, and plugins can't get at them. */
export const SECRET_MARK = "data-rr-is-password"
