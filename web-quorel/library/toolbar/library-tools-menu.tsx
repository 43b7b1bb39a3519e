import { useAtom } from "jotai"
import { EllipsisVertical } from "lucide-react"
import { useRef } from "react"
import { isEditableTarget } from "@/core/browser/editable-target"
import { useTovCommand } from "@/core/state/tov-command"
import { IconButton } from "@/ui/feedback/button"
import { DropdownMenu } from "@/ui/overlays/dropdown-menu"
import { focusReplacements } from "@/ui/overlays/focus-return"
import { LibraryTools } from "../places"
import type { LibraryToolsProps } from "./library-tools"
import { libraryToolsOpenAtom } from "./library-tools-state"

/**
 * Closing the menu normally focuses its button. If the user has just opened the command palette, that would select the
 * text in its field, so leave the focus there.
 */
function leaveFocusToField(event: Event): void {
    if (isEditableTarget(document.activeElement)) event.preventDefault()
}

export function LibraryToolsMenu(props: Omit<LibraryToolsProps, "onSearch">) {
    const [isOpen, setOpen] = useAtom(libraryToolsOpenAtom)
    const { setTovCommandOpen, setTovCommandInput } = useTovCommand()
    const trigger = useRef<HTMLButtonElement>(null)

    function search() {
        // The menu item that opens the palette disappears with the menu. When the palette closes, focus the menu's
        // button instead.
        const item = document.activeElement
        if (item && trigger.current) focusReplacements.set(item, trigger.current)
        setTovCommandInput("/library ")
        setTovCommandOpen(true)
    }

    return (
        <DropdownMenu
            data-home-toolbar-dropdown-menu
            align="end"
            open={isOpen}
            onOpenChange={setOpen}
            onCloseAutoFocus={leaveFocusToField}
            trigger={
                <IconButton
                    ref={trigger}
                    data-home-toolbar-dropdown-menu-trigger
                    aria-label="Library tools"
                    intent="gray-basic"
                    icon={<EllipsisVertical />}
                    className="on-picture"
                />
            }
        >
            <LibraryTools {...props} onSearch={search} />
        </DropdownMenu>
    )
}
