import { applyEnumerationPattern } from "./enumeration-pattern"
import { toSearchPattern } from "./search-pattern"
import type { SuperUpdateForm } from "./super-update-form"
import { applyTextFormatting } from "./text-formatting"

const MAX_LENGTH = 250

/** Returns the new name. The extension never changes. */
export function computeNewFileName(name: string, form: SuperUpdateForm, itemIndex: number): string {
    const extension = getExtension(name)
    // macOS may store "ō" as two characters, but users type it as one.
    const base = name.slice(0, name.length - extension.length).normalize()
    try {
        const replaced = form.searchText ? replaceText(base, form) : base
        const numbered = form.enumerateItems ? applyEnumerationPattern(replaced, itemIndex) : replaced
        return applyTextFormatting(numbered, form.textFormatting) + extension
    } catch {
        // The regular expression is invalid, probably because the user is still typing it.
        return name
    }
}

function replaceText(text: string, form: SuperUpdateForm): string {
    const pattern = toSearchPattern(form, form.matchAllOccurrences)
    return form.useRegex ? text.replace(pattern, form.replaceText) : text.replace(pattern, () => form.replaceText)
}

/**
 * Replaces characters that file systems may reject, and shortens long names. Returns the original name if only dots and
 * spaces are left.
 */
export function sanitizeFileName(newName: string, originalName: string): string {
    // Don't get the extension from `newName`: if only ".mkv" is left of it, `getExtension` returns an empty string.
    const extension = getExtension(originalName)
    const base = (newName.endsWith(extension) ? newName.slice(0, newName.length - extension.length) : newName)
        .replace(/[<>:"/\\|?*]/g, "_")
        .replaceAll("..", "_")
        .trim()
    const maxLength = MAX_LENGTH - extension.length
    const fitting = maxLength > 0 ? base.slice(0, maxLength).trim() : base
    return /^[.\s]*$/.test(fitting) ? originalName : fitting + extension
}

/** Returns the extension with its dot, or an empty string. */
function getExtension(name: string): string {
    const dot = name.lastIndexOf(".")
    return dot > 0 && dot < name.length - 1 ? name.slice(dot) : ""
}
