/** Throws on purpose, to show the error view of a page. */
export function ErrorTestPage(): never {
    throw new Error("This is a test error")
}
