/** Hides columns while the grid, not the window, is narrower than `below` pixels. */
export interface DataGridWidthRule {
    below: number
    hide: string[]
}

/** Which of the columns named by the rules are shown at a width. A later rule decides over an earlier one. */
export function visibilityAtWidth(rules: DataGridWidthRule[], width: number): Record<string, boolean> {
    const isMeasured = width > 0
    return Object.fromEntries(
        rules.flatMap(({ below, hide }) => hide.map((columnId) => [columnId, !isMeasured || width >= below])),
    )
}
