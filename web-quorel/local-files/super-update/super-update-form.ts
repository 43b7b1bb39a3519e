import type { SuperUpdateRule } from "./metadata-rules"
import type { TextFormatting } from "./text-formatting"

export interface SuperUpdateForm {
    /** Without one, names only get their counters and their letter case. */
    searchText: string
    replaceText: string
    useRegex: boolean
    caseSensitive: boolean
    matchAllOccurrences: boolean
    /** Patterns such as `${start=5}` count the files. */
    enumerateItems: boolean
    /** The rules apply. */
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

/** All that the user has entered. */
export interface SuperUpdateDraft {
    form: SuperUpdateForm
    rules: SuperUpdateRule[]
}

export const EMPTY_SUPER_UPDATE_DRAFT: SuperUpdateDraft = { form: EMPTY_SUPER_UPDATE_FORM, rules: [] }
