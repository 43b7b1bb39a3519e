/*
 * Provides a row for dropdown menus, with an icon before the name and an optional one at the far
 * end, and a function that copies a media ID, which such a row can run when it is selected.
 */
import type { LucideIcon } from "lucide-react"
import { copyToClipboard } from "@/core/browser/clipboard"
import { toast } from "@/core/browser/toast"
import { DropdownMenuItem } from "@/ui/overlays/dropdown-menu"

export interface EntryMenuItemProps {
    icon: LucideIcon
    name: string
    /** Indicates what the item opens, such as an external page. */
    endIcon?: LucideIcon
    className?: string
    onSelect: () => void
}

/**
 * `className` and `onSelect` reach `DropdownMenuItem` through `rest`. The icons are hidden from
 * screen readers, so the name alone must describe the item.
 */
export function EntryMenuItem({ icon: Icon, name, endIcon: EndIcon, ...rest }: EntryMenuItemProps) {
    return (
        <DropdownMenuItem {...rest}>
            <Icon aria-hidden="true" /> {name}
            {EndIcon && (
                <span className="ml-auto pl-4 text-sm opacity-60">
                    <EndIcon aria-hidden="true" />
                </span>
            )}
        </DropdownMenuItem>
    )
}

/**
 * Reports a failed copy itself, so callers don't need to handle a rejection.
 */
export async function copyMediaId(mediaId: number): Promise<void> {
    try {
        await copyToClipboard(String(mediaId))
    } catch {
        toast.error("The ID could not be copied")
    }
}
