const PAGE_ADDRESS = "127.0.0.1:43211"

/**
 * Replaces the server's URL that the page uses with the actual one. In the desktop stand-in, the server can listen on
 * another port, and only the page's own requests are redirected to that port.
 */
export function toActualServerUrl<Word>(word: Word): Word | string {
    const port = process.versions.electron ? undefined : process.env.TOVARIN_SERVER_PORT
    return port && typeof word === "string" ? word.replace(PAGE_ADDRESS, `127.0.0.1:${port}`) : word
}
