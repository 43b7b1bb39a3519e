/** False on the splash and crash pages, which have windows of their own and run no client beside the main window's. */
export function isMainWindowPage(pathname = window.location.pathname): boolean {
    return !pathname.startsWith("/splashscreen")
}
