import { IconButton, type IconButtonProps } from "@/ui/feedback/button"
import { Tooltip, type TooltipProps } from "@/ui/overlays/tooltip"

export type NamedIconButtonProps = IconButtonProps & { label: string; side?: TooltipProps["side"] }

/** An icon button with a label, which is shown as a tooltip and read by screen readers. */
export function NamedIconButton({ label, side, ...button }: NamedIconButtonProps) {
    return (
        <Tooltip trigger={<IconButton {...button} aria-label={label} />} side={side}>
            {label}
        </Tooltip>
    )
}
