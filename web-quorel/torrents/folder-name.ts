// biome-ignore lint/suspicious/noControlCharactersInRegex: Windows refuses them in names
const FORBIDDEN_CHARACTERS = /[<>:"/\\|?*\u0000-\u001f]/g

/** The title as the name of a folder, on any system. */
export function sanitizeFolderName(title: string): string {
    const name = title
        .replace(FORBIDDEN_CHARACTERS, " ")
        .trim()
        .replace(/^\.+|\.+$/g, "")
        .replace(/\s+/g, " ")
    return name || "Untitled"
}

/** The same without the punctuation that torrent names leave out. */
export function sanitizeRuleTitle(title: string): string {
    return sanitizeFolderName(title.replace(/[.!`]/g, " "))
}
