export interface TextSearch {
    searchText: string
    useRegex?: boolean
    caseSensitive?: boolean
}

/** Throws if the user's regular expression is invalid. */
export function toSearchPattern({ searchText, useRegex, caseSensitive }: TextSearch, matchAll: boolean): RegExp {
    const text = searchText.normalize()
    const flags = (matchAll ? "g" : "") + (caseSensitive ? "" : "i")
    // The "u" flag makes the search ignore the case of more letters, such as "ß". But it rejects many regular
    // expressions that users write, so it's used only for plain text.
    return useRegex ? new RegExp(text, flags) : new RegExp(text.replace(/[\\^$.*+?()[\]{}|/]/g, "\\$&"), `${flags}u`)
}
