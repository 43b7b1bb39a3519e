import { createContext, use } from "react"
import { DATA_GRID_TEXTS, type DataGridLanguage, type DataGridTextKey } from "@/ui/data-grid/data-grid-texts"

export const DataGridLanguageContext = createContext<DataGridLanguage>("en")

/** Returns a function that looks up texts in the language of the surrounding grid. */
export function useGridTexts() {
    const language = use(DataGridLanguageContext)
    return (key: DataGridTextKey) => DATA_GRID_TEXTS[key][language]
}
