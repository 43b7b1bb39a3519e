/**
 * Holds the texts of the grid in its supported languages, looked up first by key and then by
 * language. Adding a language to this union makes the compiler reject the entries that lack it.
 */
export type DataGridLanguage = "en" | "fr"

/**
 * `satisfies` checks that an entry has a text for each language but keeps the exact keys in the
 * type. A plain `Record<string, ...>` annotation would widen them to `string`, and misspelled keys
 * would then compile.
 */
export const DATA_GRID_TEXTS = {
    filters: { en: "Filters", fr: "Filtres" },
    "no-matching-result": {
        en: "No results matching filters",
        fr: "Aucun résultat ne correspond aux filtres",
    },
    "remove-filters": { en: "Remove all filters", fr: "Retirer les filtres" },
    page: { en: "Page", fr: "Page" },
    "rows-selected": { en: "rows selected", fr: "lignes sélectionnées" },
    "row-selected": { en: "row selected", fr: "ligne sélectionnée" },
    save: { en: "Save", fr: "Enregistrer" },
    cancel: { en: "Cancel", fr: "Annuler" },
    updating: { en: "Updating", fr: "Modification" },
    true: { en: "True", fr: "Vrai" },
    false: { en: "False", fr: "Faux" },
    "date-range-placeholder": { en: "Select a range", fr: "Sélectionnez une période" },

    // Accessible names of controls and images.
    "no-rows": { en: "No rows", fr: "Aucune ligne" },
    search: { en: "Search", fr: "Rechercher" },
    "select-all-rows": { en: "Select all rows on all pages", fr: "Sélectionner les lignes de toutes les pages" },
    "select-page-rows": { en: "Select all rows on this page", fr: "Sélectionner les lignes de cette page" },
    "select-row": { en: "Select row", fr: "Sélectionner la ligne" },
    "remove-filter": { en: "Remove filter", fr: "Retirer le filtre" },
    "first-page": { en: "First page", fr: "Première page" },
    "previous-page": { en: "Previous page", fr: "Page précédente" },
    "next-page": { en: "Next page", fr: "Page suivante" },
    "last-page": { en: "Last page", fr: "Dernière page" },
    "page-number": { en: "Page number", fr: "Numéro de page" },
    "page-size": { en: "Rows per page", fr: "Lignes par page" },
} satisfies Record<string, Record<DataGridLanguage, string>>

/**
 * Derived from the table, so a new text is available to `useGridTexts` as soon as its entry
 * exists.
 */
export type DataGridTextKey = keyof typeof DATA_GRID_TEXTS
