import { useEffect, useMemo, useState } from "react"
import { useExplorer } from "./explorer-context"
import { pathsOf } from "./explorer-tree"

/**
 * What a deletion dialog lists: the files that it has opened with, without those that are gone since. It closes with the
 * last of them, and fades away as it was.
 */
export function useFilesLeft(openedWith: string[], isOpen: boolean, close: () => void): string[] {
    const { fileNodes } = useExplorer()
    const [paths, setPaths] = useState(openedWith)
    const left = useMemo(() => {
        const present = new Set(pathsOf(fileNodes))
        return paths.filter((path) => present.has(path))
    }, [paths, fileNodes])

    const areAllGone = left.length === 0
    if (isOpen && !areAllGone && left.length < paths.length) setPaths(left)
    useEffect(() => {
        if (isOpen && areAllGone) close()
    }, [isOpen, areAllGone, close])
    return paths
}
