import { pathUtils } from "@/core/browser/file-paths"
import { Checkbox } from "@/ui/fields/checkbox"
import { cn } from "@/ui/foundation/class-names"

export interface FileSelectionProps {
    allPaths: string[]
    selectedPaths: string[]
    onSelect: (paths: string[]) => void
    className?: string
}

export function FileSelection({ allPaths, selectedPaths, onSelect, className }: FileSelectionProps) {
    const selected = new Set(selectedPaths)
    const areAllSelected = selected.size === allPaths.length

    return (
        <div className={cn("max-h-[50dvh] space-y-3 overflow-y-auto rounded-xl border p-4", className)}>
            <Checkbox
                label="Select all files"
                labelClass="font-semibold"
                value={areAllSelected || (selected.size > 0 && "indeterminate")}
                onValueChange={() => onSelect(areAllSelected ? [] : allPaths)}
            />
            {allPaths.map((path) => (
                <Checkbox
                    key={path}
                    label={pathUtils.basename(path)}
                    labelClass={cn("transition-colors", !selected.has(path) && "text-muted")}
                    value={selected.has(path)}
                    onValueChange={(isTicked) =>
                        onSelect(isTicked ? [...selectedPaths, path] : selectedPaths.filter((other) => other !== path))
                    }
                />
            ))}
        </div>
    )
}
