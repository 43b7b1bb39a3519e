import type { MouseEvent, ReactNode, Ref } from "react"
import { isEditableTarget } from "@/core/browser/editable-target"
import { usePathname } from "@/core/navigation/router"
import { cn } from "@/ui/foundation/class-names"
import { CommandDialog, CommandInput, CommandList } from "@/ui/overlays/command-menu"
import type { ModalProps } from "@/ui/overlays/modal"
import { useCommandHighlight } from "@/ui/overlays/use-command-highlight"

interface CommandPaletteProps extends Pick<ModalProps, "open" | "onOpenChange" | "onOpenAutoFocus" | "contentClass"> {
    input: string
    onInputChange: (input: string) => void
    /**
     * Whether the user has run an item and not typed since. Then no item is highlighted automatically, so that pressing
     * Enter again does nothing.
     */
    hasRunItem?: boolean
    placeholder?: string
    fieldRef?: Ref<HTMLInputElement>
    /**
     * Items that match the input. Items with `data-only-by-hand` are never highlighted automatically, so Enter runs
     * them only after the user has moved to them.
     */
    children: ReactNode
}

/** A dialog with an input and, below, the items that match its text. */
export function CommandPalette({
    input,
    onInputChange,
    hasRunItem = false,
    placeholder,
    fieldRef,
    contentClass,
    children,
    ...dialog
}: CommandPaletteProps) {
    const pathname = usePathname()
    const { commandProps, listProps } = useCommandHighlight(hasRunItem ? undefined : `${pathname}\n${input}`)
    return (
        <CommandDialog
            {...dialog}
            overlayClass="bg-black/30"
            contentClass={cn("max-w-2xl", contentClass)}
            commandClass="h-[300px]"
            commandProps={commandProps}
        >
            {/* Don't pass the text to cmdk, because cmdk would highlight its first item on every change. */}
            <CommandInput asChild value="">
                <input
                    ref={fieldRef}
                    value={input}
                    onChange={(event) => onInputChange(event.target.value)}
                    placeholder={placeholder}
                />
            </CommandInput>
            <CommandList {...listProps} onMouseDown={keepFocusInField}>
                {children}
            </CommandList>
        </CommandDialog>
    )
}

/** Keeps the focus in the input when an item is clicked, because the palette may stay open for more input. */
function keepFocusInField(event: MouseEvent): void {
    if (!isEditableTarget(event.target)) event.preventDefault()
}
