export interface TextSearch {
    searchText: string
    useRegex?: boolean
    caseSensitive?: boolean
}

/** Throws when the user's expression is none. */
export function toSearchPattern({ searchText, useRegex, caseSensitive }: TextSearch, matchAll: boolean): RegExp {
    const text = searchText.normalize()
    const flags = (matchAll ? "g" : "") + (caseSensitive ? "" : "i")
    // Only with "u" do all letters know their other case, and that mode refuses much that users write.
    return useRegex ? new RegExp(text, flags) : new RegExp(text.replace(/[\\^$.*+?()[\]{}|/]/g, "\\$&"), `${flags}u`)
}
