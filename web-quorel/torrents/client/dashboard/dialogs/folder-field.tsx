import { useDestinationLibraryPath } from "@/torrents/download/use-destination-library-path"
import { cleanPath } from "@/ui/form/directory-entry"
import { DirectorySelector } from "@/ui/form/directory-selector"

const NAME = "destination"

interface FolderFieldProps {
    label: string
    folder: string
    setFolder: (folder: string) => void
}

export function FolderField({ label, folder, setFolder }: FolderFieldProps) {
    const libraries = useDestinationLibraryPath({ destination: folder, setDestination: setFolder })
    return (
        <DirectorySelector
            name={NAME}
            label={label}
            value={folder}
            onSelect={setFolder}
            libraryPathSelectionProps={libraries}
        />
    )
}

/** The field reports a path a moment after it was typed: whoever presses Enter at once means what the field shows. */
export function readTypedFolder(form: HTMLFormElement): string {
    return cleanPath(String(new FormData(form).get(NAME) ?? ""))
}
