import type { CheckedState } from "@/ui/fields/checkbox"

/** Of a checkbox that stands for several: checked for all, between for some. */
export function getCheckedState(selectedCount: number, count: number): CheckedState {
    return selectedCount > 0 && (selectedCount === count || "indeterminate")
}
