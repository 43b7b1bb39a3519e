import type { SuperUpdateRule } from "./metadata-rules"
import type { TextFormatting } from "./text-formatting"

export interface SuperUpdateForm {
    /** If empty, no text is replaced, but enumeration and text formatting still apply. */
    searchText: string
    replaceText: string
    useRegex: boolean
    caseSensitive: boolean
    matchAllOccurrences: boolean
    /** Whether patterns such as `${start=5}` are replaced with numbers. */
    enumerateItems: boolean
    /** Whether the rules for metadata apply. */
    editMetadata: boolean
    textFormatting: TextFormatting
}

export const EMPTY_SUPER_UPDATE_FORM: SuperUpdateForm = {
    searchText: "",
    replaceText: "",
    useRegex: true,
    caseSensitive: false,
    matchAllOccurrences: false,
    enumerateItems: true,
    editMetadata: false,
    textFormatting: "none",
}

/** Everything that the user has entered. */
export interface SuperUpdateDraft {
    form: SuperUpdateForm
    rules: SuperUpdateRule[]
}

export const EMPTY_SUPER_UPDATE_DRAFT: SuperUpdateDraft = { form: EMPTY_SUPER_UPDATE_FORM, rules: [] }
