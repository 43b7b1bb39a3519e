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
    /** What was typed last has been chosen: a second Enter takes nothing. */
    isAnswered?: boolean
    placeholder?: string
    fieldRef?: Ref<HTMLInputElement>
    /** Items that answer the input, and those with `data-only-by-hand`, which Enter takes only when gone to. */
    children: ReactNode
}

/** A field, and below it what answers its text. */
export function CommandPalette({
    input,
    onInputChange,
    isAnswered = false,
    placeholder,
    fieldRef,
    contentClass,
    children,
    ...dialog
}: CommandPaletteProps) {
    const pathname = usePathname()
    const { commandProps, listProps } = useCommandHighlight(isAnswered ? undefined : `${pathname}\n${input}`)
    return (
        <CommandDialog
            {...dialog}
            overlayClass="bg-black/30"
            contentClass={cn("max-w-2xl", contentClass)}
            commandClass="h-[300px]"
            commandProps={commandProps}
        >
            {/* The menu hears of no text: at each change of its own search, it would highlight its first item. */}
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

/** An item that is clicked may leave the palette open, for more to be typed. */
function keepFocusInField(event: MouseEvent): void {
    if (!isEditableTarget(event.target)) event.preventDefault()
}
