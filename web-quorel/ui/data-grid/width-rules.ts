/** Hides columns while the grid, not the window, is narrower than `below` pixels. */
export interface DataGridWidthRule {
    below: number
    hide: string[]
}

/**
 * Returns whether each column in the rules is visible at a width. Later rules override earlier ones. All columns are
 * visible while the width is 0, before the grid has been measured.
 */
export function visibilityAtWidth(rules: DataGridWidthRule[], width: number): Record<string, boolean> {
    const isMeasured = width > 0
    return Object.fromEntries(
        rules.flatMap(({ below, hide }) => hide.map((columnId) => [columnId, !isMeasured || width >= below])),
    )
}
