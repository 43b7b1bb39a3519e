import { useAtom } from "jotai"
import { useIsMobile } from "@/core/browser/window-width"
import { useHasBeen } from "@/ui/foundation/use-has-been"
import { BottomSheet, BottomSheetContent } from "@/ui/overlays/bottom-sheet"
import { libraryExplorerOpenAtom } from "../library-explorer-state"
import { ExplorerMatchScope } from "./explorer-match-drawers"
import { LibraryExplorer } from "./library-explorer"

export function LibraryExplorerDrawer() {
    const [isOpen, setIsOpen] = useAtom(libraryExplorerOpenAtom)
    const { isMobile } = useIsMobile()
    return (
        <BottomSheet open={isOpen} onOpenChange={setIsOpen}>
            <BottomSheetContent fallbackName="Library Explorer" className={isMobile ? undefined : "h-[92dvh]"}>
                <div aria-hidden="true" className="mx-auto mt-2.5 h-1 w-12 shrink-0 rounded-full bg-white/20" />
                {isMobile && (
                    <p className="px-6 py-16 text-center text-muted-highlight text-sm">
                        Library explorer can only be rendered on larger screens.
                    </p>
                )}
                <HideableExplorer isHidden={isMobile} />
            </BottomSheetContent>
        </BottomSheet>
    )
}

/**
 * Mounts the explorer as soon as the window is wide enough. If the window then becomes narrow, the explorer is only
 * hidden, so that the user's input is kept.
 */
function HideableExplorer({ isHidden }: { isHidden: boolean }) {
    if (!useHasBeen(!isHidden)) return null
    return (
        // Without `data-vaul-no-drag`, selecting text would drag the bottom sheet.
        <div data-vaul-no-drag hidden={isHidden} className="min-h-0 grow">
            <ExplorerMatchScope>
                <LibraryExplorer />
            </ExplorerMatchScope>
        </div>
    )
}
