import type { UnmatchedGroup } from "@/core/records/library-collection"
import { Drawer } from "@/ui/overlays/drawer"
import { unmatchedFileManagerOpenAtom } from "./manager-state"
import { UnmatchedGroups } from "./unmatched-groups"
import { useGroupsDrawer } from "./use-groups-drawer"

/** A drawer where the user matches or ignores unmatched files, one group at a time. */
export function UnmatchedFileManager({ unmatchedGroups }: { unmatchedGroups: UnmatchedGroup[] }) {
    const { isOpen, close, shownGroups } = useGroupsDrawer(unmatchedFileManagerOpenAtom, unmatchedGroups)
    return (
        <Drawer data-unmatched-file-manager-drawer title="Unmatched files" size="xl" open={isOpen} onOpenChange={close}>
            <UnmatchedGroups groups={shownGroups} onAllDone={close} />
        </Drawer>
    )
}
