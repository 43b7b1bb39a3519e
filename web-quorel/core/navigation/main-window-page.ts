/** False on the splash and crash pages, which don't open a socket to the server. */
export function isMainWindowPage(pathname = window.location.pathname): boolean {
    return !pathname.startsWith("/splashscreen")
}
