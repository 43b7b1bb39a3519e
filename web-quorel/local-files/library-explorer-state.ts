import { atom, useSetAtom } from "jotai"
import { useCallback } from "react"

const OPENING_DELAY = 200

export const libraryExplorerOpenAtom = atom(false)

/** The file or folder that the explorer selects and scrolls to once it is open. */
export const libraryExplorerRevealPathAtom = atom<string | null>(null)

export function useOpenInLibraryExplorer() {
    const setRevealPath = useSetAtom(libraryExplorerRevealPathAtom)
    const setOpen = useSetAtom(libraryExplorerOpenAtom)

    const openDirInLibraryExplorer = useCallback(
        (path: string) => {
            setRevealPath(path)
            // The menu or dialog that asked closes first: two layers would compete for the focus.
            setTimeout(() => setOpen(true), OPENING_DELAY)
        },
        [setRevealPath, setOpen],
    )
    return { openDirInLibraryExplorer }
}
