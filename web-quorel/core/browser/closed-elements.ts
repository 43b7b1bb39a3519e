/** Marks the fields that hold a password, key or token: recordings mask them, and plugins can't get at them. */
export const SECRET_MARK = "data-rr-is-password"

/** Marks the questions what plugins may do, while they are open. */
export const CLOSED_TO_PLUGINS = "data-closed-to-plugins"

/** Also while the window is in the background: its field still gets the next keys. */
export function isSecretTyped(): boolean {
    return document.activeElement?.closest(`[${SECRET_MARK}]`) != null
}

export function isQuestionOpen(): boolean {
    return document.querySelector(`[${CLOSED_TO_PLUGINS}]`) !== null
}
