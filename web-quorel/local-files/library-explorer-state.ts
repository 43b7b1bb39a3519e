import { atom, useSetAtom } from "jotai"
import { useCallback } from "react"

const OPENING_DELAY = 200

export const libraryExplorerOpenAtom = atom(false)

/** Path of the file or folder to select and scroll to when the explorer opens. */
export const libraryExplorerRevealPathAtom = atom<string | null>(null)

export function useOpenInLibraryExplorer() {
    const setRevealPath = useSetAtom(libraryExplorerRevealPathAtom)
    const setOpen = useSetAtom(libraryExplorerOpenAtom)

    const openDirInLibraryExplorer = useCallback(
        (path: string) => {
            setRevealPath(path)
            // Give an open menu time to close. Otherwise it would compete with the explorer for the focus.
            setTimeout(() => setOpen(true), OPENING_DELAY)
        },
        [setRevealPath, setOpen],
    )
    return { openDirInLibraryExplorer }
}
