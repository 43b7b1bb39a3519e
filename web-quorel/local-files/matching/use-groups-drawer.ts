import { type PrimitiveAtom, useAtom } from "jotai"
import { useEffect, useState } from "react"

/** State of a drawer with groups of files. The drawer closes when no group is left, and when its page unmounts. */
export function useGroupsDrawer<Group>(openAtom: PrimitiveAtom<boolean>, groups: Group[]) {
    const [isOpen, setOpen] = useAtom(openAtom)
    const isEmpty = groups.length === 0

    useEffect(() => {
        if (isOpen && isEmpty) setOpen(false)
    }, [isOpen, isEmpty, setOpen])
    useEffect(() => () => setOpen(false), [setOpen])

    // Keep showing the last groups while the drawer slides out.
    const [lastGroups, setLastGroups] = useState(groups)
    if (!isEmpty && groups !== lastGroups) setLastGroups(groups)

    return {
        isOpen: isOpen && !isEmpty,
        close: () => setOpen(false),
        shownGroups: isEmpty ? lastGroups : groups,
    }
}
