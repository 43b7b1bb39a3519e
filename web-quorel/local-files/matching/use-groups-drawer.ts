import { type PrimitiveAtom, useAtom } from "jotai"
import { useEffect, useState } from "react"

/** A drawer that works through groups of files: it ends with the last of them, and with the page it was opened on. */
export function useGroupsDrawer<Group>(openAtom: PrimitiveAtom<boolean>, groups: Group[]) {
    const [isOpen, setOpen] = useAtom(openAtom)
    const isEmpty = groups.length === 0

    useEffect(() => {
        if (isOpen && isEmpty) setOpen(false)
    }, [isOpen, isEmpty, setOpen])
    useEffect(() => () => setOpen(false), [setOpen])

    // What it still shows as it slides away.
    const [lastGroups, setLastGroups] = useState(groups)
    if (!isEmpty && groups !== lastGroups) setLastGroups(groups)

    return {
        isOpen: isOpen && !isEmpty,
        close: () => setOpen(false),
        shownGroups: isEmpty ? lastGroups : groups,
    }
}
