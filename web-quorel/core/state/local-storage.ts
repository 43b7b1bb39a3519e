/**
 * Values that the browser refused to store, for example because the storage is full. Lost when the page is closed or
 * reloaded.
 */
const refusedTexts = new Map<string, string>()

export function readStoredText(key: string): string | null {
    const refused = refusedTexts.get(key)
    if (refused !== undefined) return refused
    try {
        return localStorage.getItem(key)
    } catch {
        return null
    }
}

export function storeText(key: string, text: string, failure = `Failed to store ${key}`): void {
    try {
        localStorage.setItem(key, text)
        refusedTexts.delete(key)
    } catch (error) {
        if (!refusedTexts.has(key)) console.error(failure, error)
        refusedTexts.set(key, text)
    }
}

export function removeStoredText(key: string): void {
    refusedTexts.delete(key)
    try {
        localStorage.removeItem(key)
    } catch {}
}
