import { z } from "zod"
import type { TextFormatting } from "./text-formatting"

export const SUPER_UPDATE_FORM_SCHEMA = z.object({
    searchText: z.string(),
    replaceText: z.string(),
    useRegex: z.boolean().default(false),
    caseSensitive: z.boolean().default(false),
    matchAllOccurrences: z.boolean().default(false),
    enumerateItems: z.boolean().default(false),
    editMetadata: z.boolean().default(false),
})

export type SuperUpdateForm = z.output<typeof SUPER_UPDATE_FORM_SCHEMA> & { textFormatting: TextFormatting }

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
