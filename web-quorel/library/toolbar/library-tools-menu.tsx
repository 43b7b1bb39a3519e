import { useAtom } from "jotai"
import { EllipsisVertical } from "lucide-react"
import { IconButton } from "@/ui/feedback/button"
import { DropdownMenu } from "@/ui/overlays/dropdown-menu"
import { LibraryTools } from "../places"
import type { LibraryToolsProps } from "./library-tools"
import { libraryToolsOpenAtom } from "./library-tools-state"

export function LibraryToolsMenu(props: LibraryToolsProps) {
    const [isOpen, setOpen] = useAtom(libraryToolsOpenAtom)
    return (
        <DropdownMenu
            data-home-toolbar-dropdown-menu
            align="end"
            open={isOpen}
            onOpenChange={setOpen}
            trigger={
                <IconButton
                    data-home-toolbar-dropdown-menu-trigger
                    aria-label="Library tools"
                    intent="gray-basic"
                    icon={<EllipsisVertical />}
                    className="on-picture"
                />
            }
        >
            <LibraryTools {...props} />
        </DropdownMenu>
    )
}
