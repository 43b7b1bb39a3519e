// By these names and forms passwords, keys and tokens are known. Whatever leaves this machine is searched for them.

/** The end of the name of a field, a header or a parameter. */
export const SECRET_NAME =
    "(?:password|passwd|passcode|passkey|torrent[-_]?pass|token|(?:api|auth|rss)[-_]?key|secret|session[-_]?id|proof|cookie|authorization)"

/** In an address, some words are the name of a secret that say little elsewhere. */
export const SECRET_PARAMETER = String.raw`(?:[\w-]*${SECRET_NAME}s?|auth|session)`

/** The user and the password in "https://user:password@host". */
export const ADDRESS_LOGIN = /(?<=[a-z][a-z\d+.-]*:\/\/)[^\s/:@]+:[^\s/@]+@/gi

/** Also in an address within another one, or within several. */
const SLASH = "(?:/|%(?:25)*2F)"

/** Most private trackers know a user by the path: "/KEY/announce" or "/announce/KEY". */
export const TRACKER_KEY = new RegExp(
    String.raw`(?<=${SLASH})[\w-]{20,}(?=${SLASH}announce(?![\w-]))|(?<=${SLASH}announce${SLASH})[\w-]{20,}`,
    "gi",
)
