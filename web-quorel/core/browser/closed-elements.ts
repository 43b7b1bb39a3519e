/** Marks fields with a password, key or token. Issue recordings mask them, and plugins can't access them. */
export const SECRET_MARK = "data-rr-is-password"

/** Marks open dialogs that ask for the user's consent. Plugins can't access them. */
export const CLOSED_TO_PLUGINS = "data-closed-to-plugins"

/**
 * Whether the focused element is a field with a secret. Also true while the window is in the background, because typing
 * continues in the same field when the user returns.
 */
export function isSecretFieldFocused(): boolean {
    return document.activeElement?.closest(`[${SECRET_MARK}]`) != null
}

export function isConsentDialogOpen(): boolean {
    return document.querySelector(`[${CLOSED_TO_PLUGINS}]`) !== null
}
