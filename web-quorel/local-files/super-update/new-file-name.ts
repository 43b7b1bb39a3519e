import { applyEnumerationPattern } from "./enumeration-pattern"
import { toSearchPattern } from "./search-pattern"
import type { SuperUpdateForm } from "./super-update-form"
import { applyTextFormatting } from "./text-formatting"

const MAX_LENGTH = 250

/** The extension stays as it is. */
export function computeNewFileName(name: string, form: SuperUpdateForm, itemIndex: number): string {
    const extension = getExtension(name)
    // macOS may store "ō" as two characters, which nobody types.
    const base = name.slice(0, name.length - extension.length).normalize()
    try {
        const replaced = form.searchText ? replaceText(base, form) : base
        const numbered = form.enumerateItems ? applyEnumerationPattern(replaced, itemIndex) : replaced
        return applyTextFormatting(numbered, form.textFormatting) + extension
    } catch {
        // An expression that is still being typed.
        return name
    }
}

function replaceText(text: string, form: SuperUpdateForm): string {
    const pattern = toSearchPattern(form, form.matchAllOccurrences)
    return form.useRegex ? text.replace(pattern, form.replaceText) : text.replace(pattern, () => form.replaceText)
}

/** A name that every file system takes, or the original one when nothing is left of the new. */
export function sanitizeFileName(newName: string, originalName: string): string {
    // What looks like an extension in the new name may be all there is of it.
    const extension = getExtension(originalName)
    const base = (newName.endsWith(extension) ? newName.slice(0, newName.length - extension.length) : newName)
        .replace(/[<>:"/\\|?*]/g, "_")
        .replaceAll("..", "_")
        .trim()
    const maxLength = MAX_LENGTH - extension.length
    const fitting = maxLength > 0 ? base.slice(0, maxLength).trim() : base
    return /^[.\s]*$/.test(fitting) ? originalName : fitting + extension
}

/** With its dot. */
function getExtension(name: string): string {
    const dot = name.lastIndexOf(".")
    return dot > 0 && dot < name.length - 1 ? name.slice(dot) : ""
}
