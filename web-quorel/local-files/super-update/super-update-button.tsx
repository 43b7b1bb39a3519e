import { useAtomValue, useSetAtom } from "jotai"
import { WandSparkles } from "lucide-react"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { Button } from "@/ui/feedback/button"
import {
    libraryExplorerSelectedPathsAtom,
    libraryExplorerSelectionModeAtom,
    superUpdateModalOpenAtom,
} from "../explorer/explorer-state"

export function SuperUpdateButton({ fileNodes }: { fileNodes: LibraryExplorerNode[] }) {
    const isSelecting = useAtomValue(libraryExplorerSelectionModeAtom)
    const selectedPaths = useAtomValue(libraryExplorerSelectedPathsAtom)
    const setOpen = useSetAtom(superUpdateModalOpenAtom)
    if (!isSelecting || !fileNodes.some(({ path }) => selectedPaths.has(path ?? ""))) return null
    return (
        <Button size="sm" intent="primary-subtle" leftIcon={<WandSparkles />} onClick={() => setOpen(true)}>
            Super update
        </Button>
    )
}
