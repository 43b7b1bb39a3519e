const PAGE_ADDRESS = "127.0.0.1:43211"

/**
 * Replaces the server's URL as the page knows it with the real one. In the desktop stand-in, the server can listen on
 * another port, and only the page's own requests are redirected to it.
 */
export function toActualServerUrl<Word>(word: Word): Word | string {
    const port = process.versions.electron ? undefined : process.env.TOVARIN_SERVER_PORT
    return port && typeof word === "string" ? word.replace(PAGE_ADDRESS, `127.0.0.1:${port}`) : word
}
