/*
 * Lists files with checkboxes and one more checkbox for the whole list. It holds no selection
 * itself: each change goes to onSelect as a complete new array, and the parent must pass that back
 * as selectedPaths.
 */
import { pathUtils } from "@/core/browser/file-paths"
import { Checkbox } from "@/ui/fields/checkbox"
import { getCheckedState } from "@/ui/fields/checked-state"
import { cn } from "@/ui/foundation/class-names"
import { VirtualList } from "@/ui/layout/virtual-list"

export interface FileSelectionProps {
    allPaths: string[]
    selectedPaths: string[]
    onSelect: (paths: string[]) => void
    className?: string
}

export function FileSelection({ allPaths, selectedPaths, onSelect, className }: FileSelectionProps) {
    const selected = new Set(selectedPaths)
    // Compares sizes, not contents, so selectedPaths must be drawn from allPaths and allPaths must
    // hold no duplicates.
    const areAllSelected = selected.size === allPaths.length

    // With 2 of 5 files selected, the upper checkbox selects all 5; with 5 of 5 it clears them. A
    // newly ticked path goes to the end, so the selection follows the order of ticking, not of the
    // list.
    return (
        <div className={cn("flex max-h-[50dvh] flex-col rounded-xl border pt-4 pb-1 pl-4", className)}>
            <Checkbox
                label="Select all files"
                labelClass="font-semibold"
                value={getCheckedState(selected.size, allPaths.length)}
                onValueChange={() => onSelect(areAllSelected ? [] : allPaths)}
            />
            <VirtualList items={allPaths} usualRowHeight={32} className="mt-3 min-h-0 pr-4">
                {(path) => (
                    <div className="pb-3">
                        <Checkbox
                            label={pathUtils.basename(path)}
                            labelClass={cn("transition-colors", !selected.has(path) && "text-muted")}
                            value={selected.has(path)}
                            onValueChange={(isTicked) =>
                                onSelect(
                                    isTicked
                                        ? [...selectedPaths, path]
                                        : selectedPaths.filter((other) => other !== path),
                                )
                            }
                        />
                    </div>
                )}
            </VirtualList>
        </div>
    )
}
