import type { CheckedState } from "@/ui/fields/checkbox"

/**
 * Returns the state of a checkbox that selects several items: checked if all are selected, indeterminate if only some
 * are.
 */
export function getCheckedState(selectedCount: number, count: number): CheckedState {
    return selectedCount > 0 && (selectedCount === count || "indeterminate")
}
