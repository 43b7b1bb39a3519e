import { useDestinationLibraryPath } from "@/torrents/download/use-destination-library-path"
import { DirectorySelector } from "@/ui/form/directory-selector"

interface FolderFieldProps {
    label: string
    folder: string
    setFolder: (folder: string) => void
}

export function FolderField({ label, folder, setFolder }: FolderFieldProps) {
    const libraries = useDestinationLibraryPath({ destination: folder, setDestination: setFolder })
    return (
        <DirectorySelector
            name="destination"
            label={label}
            value={folder}
            onSelect={setFolder}
            libraryPathSelectionProps={libraries}
        />
    )
}
