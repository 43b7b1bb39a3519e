import { pathUtils } from "@/core/browser/file-paths"
import { useServerStatus } from "@/core/state/server-status"

/** Stands for a destination that is in no library. */
const CUSTOM = "__custom__"

interface DestinationOptions {
    destination: string
    setDestination: (destination: string) => void
    /** The folder that the destination gets inside another library. */
    animeFolderName?: string
}

/** Moves a destination to another one of the user's libraries. Made for the directory field's library switch. */
export function useDestinationLibraryPath({ destination, setDestination, animeFolderName }: DestinationOptions) {
    const { libraryPath, libraryPaths } = useServerStatus()?.settings?.library ?? {}
    const otherPaths = libraryPaths?.filter((path) => path !== libraryPath) ?? []
    const allLibraryPaths = [libraryPath, ...otherPaths].filter((path) => !!path) as string[]
    return {
        allLibraryPaths,
        selectedLibrary: findLibrary(allLibraryPaths, destination) ?? CUSTOM,
        libraryOptions: allLibraryPaths.map((path) => ({ value: path, label: path })),
        handleLibraryPathSelect(library: string) {
            if (library === CUSTOM) return
            setDestination(animeFolderName ? pathUtils.join(library, animeFolderName) : library)
        },
        showLibrarySelector: allLibraryPaths.length > 1,
    }
}

/** One library may lie inside another. */
function findLibrary(libraryPaths: string[], destination: string): string | undefined {
    return libraryPaths.toSorted((one, other) => other.length - one.length).find((path) => destination.startsWith(path))
}
