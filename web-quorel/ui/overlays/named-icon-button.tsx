import { IconButton, type IconButtonProps } from "@/ui/feedback/button"
import { Tooltip } from "@/ui/overlays/tooltip"

/** An icon that says what it does: in a tooltip, and to a screen reader. */
export function NamedIconButton({ label, ...button }: IconButtonProps & { label: string }) {
    return <Tooltip trigger={<IconButton {...button} aria-label={label} />}>{label}</Tooltip>
}
