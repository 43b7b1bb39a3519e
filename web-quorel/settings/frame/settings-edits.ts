import { atom, useAtom, useAtomValue } from "jotai"
import { createContext, useCallback, useContext } from "react"
import { type Edits, listEditedFields, NO_EDITS, type SetEdits } from "@/ui/form/edits"

/** Unsaved changes in each form. Only kept in memory, because they may include passwords. */
export const settingsEditsAtom = atom<{ [form: string]: Edits }>({})

/** Name of the surrounding form. */
export const SettingsFormContext = createContext("")

/** Returns the unsaved changes of the named form, or of the surrounding form by default. */
export function useSettingsEdits(name?: string): [Edits, SetEdits] {
    const nearest = useContext(SettingsFormContext)
    const form = name ?? nearest
    const [all, setAll] = useAtom(settingsEditsAtom)
    const setEdits = useCallback<SetEdits>(
        (change) => setAll((current) => ({ ...current, [form]: change(current[form] ?? NO_EDITS) })),
        [form, setAll],
    )
    return [all[form] ?? NO_EDITS, setEdits]
}

export function isBeingSaved({ sent }: Edits): boolean {
    return Object.keys(sent).length > 0
}

/** Returns the tabs with unsaved changes. A tab's second form is named "tab/form". */
export function useEditedTabs(): Set<string | undefined> {
    const forms = Object.entries(useAtomValue(settingsEditsAtom))
    return new Set(forms.filter(([, edits]) => listEditedFields(edits).length > 0).map(([form]) => form.split("/")[0]))
}
