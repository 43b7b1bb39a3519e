// By these names and forms passwords, keys and tokens are known. Whatever leaves this machine is searched for them.

/** The end of the name of a field, a header or a parameter. */
export const SECRET_NAME =
    "(?:password|passwd|passcode|passkey|torrent[-_]?pass|token|(?:api|auth|rss)[-_]?key|secret|session[-_]?id|proof|cookie|authorization)"

/** In an address, some words are the name of a secret that say little elsewhere. */
export const SECRET_PARAMETER = String.raw`(?:[\w-]*${SECRET_NAME}s?|auth|session)`

/** The user and the password in "https://user:password@host". */
export const ADDRESS_LOGIN = /(?<=[a-z][a-z\d+.-]*:\/\/)[^\s/:@]+:[^\s/@]+@/gi
