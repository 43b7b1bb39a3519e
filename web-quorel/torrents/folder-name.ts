// biome-ignore lint/suspicious/noControlCharactersInRegex: Windows forbids these characters in names
const FORBIDDEN_CHARACTERS = /[<>:"/\\|?*\u0000-\u001f]/g

/** Converts a title to a folder name without characters that Windows forbids. */
export function sanitizeFolderName(title: string): string {
    const name = title
        .replace(FORBIDDEN_CHARACTERS, " ")
        .trim()
        .replace(/^\.+|\.+$/g, "")
        .replace(/\s+/g, " ")
    return name || "Untitled"
}

/** Like `sanitizeFolderName`, but also removes punctuation that torrent names often omit. */
export function sanitizeRuleTitle(title: string): string {
    return sanitizeFolderName(title.replace(/[.!`]/g, " "))
}
