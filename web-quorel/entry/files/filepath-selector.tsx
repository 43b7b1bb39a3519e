import { type ComponentProps, useMemo } from "react"
import { pathUtils } from "@/core/browser/file-paths"
import { Checkbox } from "@/ui/fields/checkbox"
import { getCheckedState } from "@/ui/fields/checked-state"
import { cn } from "@/ui/foundation/class-names"
import { Separator } from "@/ui/layout/separator"
import { VirtualList } from "@/ui/layout/virtual-list"

export interface FilepathSelectorProps extends ComponentProps<"div"> {
    /** The selected files. */
    filepaths: string[]
    allFilepaths: string[]
    onFilepathSelected: (filepaths: string[]) => void
    showFullPath?: boolean
}

const { compare } = new Intl.Collator(undefined, { numeric: true })

export function FilepathSelector({
    filepaths,
    allFilepaths,
    onFilepathSelected,
    showFullPath = false,
    className,
    ...rest
}: FilepathSelectorProps) {
    const sortedPaths = useMemo(() => allFilepaths.toSorted(compare), [allFilepaths])
    const selected = new Set(filepaths)

    function select(path: string, isSelected: boolean) {
        onFilepathSelected(isSelected ? [...filepaths, path] : filepaths.filter((other) => other !== path))
    }

    return (
        <div {...rest} className={cn("-mx-1 flex flex-col gap-2 px-1 pt-1", className)}>
            <Checkbox
                label="Select all files"
                value={getCheckedState(filepaths.length, allFilepaths.length)}
                onValueChange={(isChecked) => onFilepathSelected(isChecked ? allFilepaths : [])}
            />
            <Separator />
            <VirtualList items={sortedPaths} usualRowHeight={37} className="-mx-1 min-h-0 px-1">
                {(path, index) => (
                    <div className={cn("py-2", index > 0 && "border-t")}>
                        <Checkbox
                            label={<PathLabel path={path} showFolder={showFullPath} />}
                            labelClass="wrap-anywhere text-sm"
                            value={selected.has(path)}
                            onValueChange={(isChecked) => select(path, isChecked === true)}
                        />
                    </div>
                )}
            </VirtualList>
        </div>
    )
}

function PathLabel({ path, showFolder }: { path: string; showFolder: boolean }) {
    const name = pathUtils.basename(path)
    return (
        <>
            {showFolder && <span className="text-muted">{path.slice(0, path.lastIndexOf(name))}</span>}
            {name}
        </>
    )
}
