/** Fails on purpose: shows what the pages' error boundary makes of it. */
export function ErrorTestPage(): never {
    throw new Error("This is a test error")
}
