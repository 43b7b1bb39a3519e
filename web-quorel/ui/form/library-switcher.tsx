/*
 * Shows a "Change library" button that opens a popover with a select of the libraries. A choice
 * goes to the parent through `handleLibraryPathSelect` and closes the popover. The component
 * stores only whether the popover is open, so the parent must pass the new `selectedLibrary` back
 * for the select to show it.
 */
import { Library } from "lucide-react"
import { useState } from "react"
import { Button } from "@/ui/feedback/button"
import { Select } from "@/ui/fields/select"
import type { SelectOption } from "@/ui/fields/select-option"
import { Popover } from "@/ui/overlays/popover"

export interface LibraryPathSelectionProps {
    showLibrarySelector?: boolean
    selectedLibrary?: string
    libraryOptions: SelectOption[]
    handleLibraryPathSelect: (library: string) => void
}

export function LibrarySwitcher({
    selectedLibrary,
    libraryOptions,
    handleLibraryPathSelect,
    disabled,
}: LibraryPathSelectionProps & { disabled: boolean }) {
    // Controlled here rather than by the popover, because a choice in the select must also close
    // it.
    const [isOpen, setIsOpen] = useState(false)
    return (
        <Popover
            open={isOpen}
            onOpenChange={setIsOpen}
            align="end"
            className="w-100 max-w-[calc(100vw-1rem)]"
            trigger={
                <Button intent="gray-link" size="xs" disabled={disabled} leftIcon={<Library />}>
                    Change library
                </Button>
            }
        >
            <Select
                aria-label="Library"
                options={libraryOptions}
                value={selectedLibrary}
                onValueChange={(library) => {
                    handleLibraryPathSelect(library)
                    setIsOpen(false)
                }}
            />
        </Popover>
    )
}
