/*
 * Connects the folder picker to the destination held by the parent, and adds the library choice,
 * which writes to the same destination.
 */
import type { AnimeMedia } from "@/core/records/anime-media"
import { DirectorySelector } from "@/ui/form/directory-selector"
import { sanitizeFolderName } from "../folder-name"
import { useDestinationLibraryPath } from "./use-destination-library-path"

interface TorrentDestinationFieldProps {
    media: AnimeMedia | null | undefined
    destination: string
    setDestination: (destination: string) => void
}

export function TorrentDestinationField({ media, destination, setDestination }: TorrentDestinationFieldProps) {
    // Media without a romaji title gives an empty folder name.
    const animeFolderName = sanitizeFolderName(media?.title?.romaji ?? "")
    // The hook is called inside the JSX, which is valid because this return is reached on every
    // render. It must not be moved behind a condition.
    return (
        <DirectorySelector
            name="destination"
            label="Destination"
            value={destination}
            onSelect={setDestination}
            libraryPathSelectionProps={useDestinationLibraryPath({ destination, setDestination, animeFolderName })}
        />
    )
}
