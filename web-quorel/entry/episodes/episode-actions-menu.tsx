import { EllipsisVertical, MonitorPlay } from "lucide-react"
import type { ReactNode } from "react"
import { IconButton } from "@/ui/feedback/button"
import { DropdownMenu, DropdownMenuItem } from "@/ui/overlays/dropdown-menu"

export function EpisodeActionsMenu({ children }: { children: ReactNode }) {
    return (
        <DropdownMenu
            trigger={
                <IconButton aria-label="Episode actions" intent="gray-basic" size="xs" icon={<EllipsisVertical />} />
            }
        >
            {children}
        </DropdownMenu>
    )
}

export function PlayExternallyItem({ onSelect }: { onSelect: () => void }) {
    return (
        <DropdownMenuItem onSelect={onSelect}>
            <MonitorPlay aria-hidden="true" /> Play externally
        </DropdownMenuItem>
    )
}
