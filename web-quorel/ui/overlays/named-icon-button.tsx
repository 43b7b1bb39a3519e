import { IconButton, type IconButtonProps } from "@/ui/feedback/button"
import { Tooltip, type TooltipProps } from "@/ui/overlays/tooltip"

export type NamedIconButtonProps = IconButtonProps & { label: string; side?: TooltipProps["side"] }

/** An icon that says what it does: in a tooltip, and to a screen reader. */
export function NamedIconButton({ label, side, ...button }: NamedIconButtonProps) {
    return (
        <Tooltip trigger={<IconButton {...button} aria-label={label} />} side={side}>
            {label}
        </Tooltip>
    )
}
