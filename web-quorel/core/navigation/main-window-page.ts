/**
 * False on the splash and crash pages, which have their own windows and must not run a second client next to the main
 * window's.
 */
export function isMainWindowPage(pathname = window.location.pathname): boolean {
    return !pathname.startsWith("/splashscreen")
}
