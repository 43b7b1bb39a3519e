import { useEffect, useMemo, useState } from "react"
import { useExplorer } from "./explorer-context"
import { pathsOf } from "./explorer-tree"

/**
 * Returns the paths that a deletion dialog lists, without files that have been deleted since it opened. Closes the
 * dialog when no file is left.
 */
export function useRemainingFiles(openedWith: string[], isOpen: boolean, close: () => void): string[] {
    const { fileNodes } = useExplorer()
    const [paths, setPaths] = useState(openedWith)
    const left = useMemo(() => {
        const present = new Set(pathsOf(fileNodes))
        return paths.filter((path) => present.has(path))
    }, [paths, fileNodes])

    const areAllGone = left.length === 0
    // Keep the last paths while the dialog fades out.
    if (isOpen && !areAllGone && left.length < paths.length) setPaths(left)
    useEffect(() => {
        if (isOpen && areAllGone) close()
    }, [isOpen, areAllGone, close])
    return paths
}
