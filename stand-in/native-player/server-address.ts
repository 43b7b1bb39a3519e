const PAGE_ADDRESS = "127.0.0.1:43211"

/**
 * Replaces the default port in a URL of the server with the actual port. The desktop stand-in redirects the page's own
 * requests to that port, but not those of libmpv.
 */
export function toActualServerUrl<Word>(word: Word): Word | string {
    const port = process.versions.electron ? undefined : process.env.TOVARIN_SERVER_PORT
    return port && typeof word === "string" ? word.replace(PAGE_ADDRESS, `127.0.0.1:${port}`) : word
}
