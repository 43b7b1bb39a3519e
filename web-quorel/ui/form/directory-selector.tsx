import { Folder } from "lucide-react"
import { memo } from "react"
import { TextInput, type TextInputProps } from "@/ui/fields/text-input"
import { DirectoryBrowser } from "@/ui/form/directory-browser"
import { type DirectoryEntryOptions, useDirectoryInput } from "@/ui/form/directory-input"
import { DirectoryStatusIcon } from "@/ui/form/directory-status-icon"
import { type LibraryPathSelectionProps, LibrarySwitcher } from "@/ui/form/library-switcher"
import { cn } from "@/ui/foundation/class-names"

export type DirectorySelectorProps = Omit<
    TextInputProps,
    "value" | "defaultValue" | "onSelect" | "onChange" | "onValueChange"
> &
    DirectoryEntryOptions & {
        /**
         * Whether to show an error icon for a path that doesn't exist on the server. To reject such paths, a form needs
         * `withExistingDirectories`.
         */
        shouldExist?: boolean
        /** Props of the "Change library" button above the field. */
        libraryPathSelectionProps?: LibraryPathSelectionProps
    }

/** A field for a directory on the server. Users can type its path or select it in a dialog. */
export const DirectorySelector = memo(function DirectorySelector({
    value,
    defaultValue,
    onSelect,
    shouldExist = false,
    libraryPathSelectionProps,
    onBlur,
    ...field
}: DirectorySelectorProps) {
    const entry = useDirectoryInput({ value, defaultValue, onSelect })
    const isBlocked = Boolean(field.disabled || field.readonly)
    return (
        // Without a label, the buttons above the field need extra space.
        <div className={cn("relative w-full min-w-0", !field.label && "pt-7")}>
            <TextInput
                leftIcon={<Folder />}
                rightIcon={<DirectoryStatusIcon entry={entry} shouldExist={shouldExist} />}
                {...field}
                value={entry.text}
                onValueChange={entry.write}
                onBlur={(event) => {
                    entry.tidy()
                    onBlur?.(event)
                }}
            />
            <div className="absolute top-0 right-0 -mt-0.5 flex items-center gap-1">
                {libraryPathSelectionProps?.showLibrarySelector && (
                    <LibrarySwitcher {...libraryPathSelectionProps} disabled={isBlocked} />
                )}
                <DirectoryBrowser entry={entry} shouldExist={shouldExist} disabled={isBlocked} />
            </div>
        </div>
    )
})
