// Patterns that identify passwords, keys and tokens, in order to remove them from logs and other data that may leave
// this machine.

/** Matches the end of the name of a secret field, header or parameter. */
export const SECRET_NAME =
    "(?:password|passwd|passcode|passkey|torrent[-_]?pass|token|(?:api|auth|rss)[-_]?key|secret|session[-_]?id|proof|cookie|authorization)"

/** Matches the name of a secret URL parameter. "auth" and "session" are too general to identify a secret elsewhere. */
export const SECRET_PARAMETER = String.raw`(?:[\w-]*${SECRET_NAME}s?|auth|session)`

/** The user and the password in "https://user:password@host". */
export const ADDRESS_LOGIN = /(?<=[a-z][a-z\d+.-]*:\/\/)[^\s/:@]+:[^\s/@]+@/gi

/** Matches a slash, including its encoded forms in a URL that is nested in other URLs. */
const SLASH = "(?:/|%(?:25)*2F)"

/** The key that identifies a user to most private trackers, in paths such as "/KEY/announce" or "/announce/KEY". */
export const TRACKER_KEY = new RegExp(
    String.raw`(?<=${SLASH})[\w-]{20,}(?=${SLASH}announce(?![\w-]))|(?<=${SLASH}announce${SLASH})[\w-]{20,}`,
    "gi",
)
