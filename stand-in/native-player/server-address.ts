const PAGE_ADDRESS = "127.0.0.1:43211"

/**
 * Where the page's Tovarin server is found outside of the page: where Chromium replaces Electron, only its own requests
 * are led to the server's true port.
 */
export function leadToServer<Word>(word: Word): Word | string {
    const port = process.versions.electron ? undefined : process.env.TOVARIN_SERVER_PORT
    return port && typeof word === "string" ? word.replace(PAGE_ADDRESS, `127.0.0.1:${port}`) : word
}
