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
            // Let a menu that called this close first. Otherwise the menu and the explorer would compete for the focus.
            setTimeout(() => setOpen(true), OPENING_DELAY)
        },
        [setRevealPath, setOpen],
    )
    return { openDirInLibraryExplorer }
}
