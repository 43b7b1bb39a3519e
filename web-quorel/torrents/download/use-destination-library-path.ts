import { pathUtils } from "@/core/browser/file-paths"
import { useServerStatus } from "@/core/state/server-status"

/** Selected value if the destination isn't in any library. */
const CUSTOM = "__custom__"

interface DestinationOptions {
    destination: string
    setDestination: (destination: string) => void
    /**
     * When the user selects a library, the destination becomes the subfolder with this name, or the library itself if
     * there is no name.
     */
    animeFolderName?: string
}

/**
 * Returns props for the directory field's library switch, which changes the destination to a folder in another library.
 */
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

/** Try the longest paths first, because a library can be inside another one. */
function findLibrary(libraryPaths: string[], destination: string): string | undefined {
    return libraryPaths.toSorted((one, other) => other.length - one.length).find((path) => destination.startsWith(path))
}
