import { createContext, use } from "react"
import { DATA_GRID_TEXTS, type DataGridLanguage, type DataGridTextKey } from "@/ui/data-grid/data-grid-texts"

export const DataGridLanguageContext = createContext<DataGridLanguage>("en")

/** The texts of the grid around the component, in its language. */
export function useGridTexts() {
    const language = use(DataGridLanguageContext)
    return (key: DataGridTextKey) => DATA_GRID_TEXTS[key][language]
}
