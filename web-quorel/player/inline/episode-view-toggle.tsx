import { LayoutGrid, List } from "lucide-react"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"

export type EpisodeViewMode = "list" | "grid"

interface EpisodeViewToggleProps {
    view: EpisodeViewMode
    onViewChange: (view: EpisodeViewMode) => void
}

/** Switches a list of episodes between rows with thumbnails and a compact grid of numbers. */
export function EpisodeViewToggle({ view, onViewChange }: EpisodeViewToggleProps) {
    const isList = view === "list"
    return (
        <NamedIconButton
            label={isList ? "Switch to grid view" : "Switch to list view"}
            icon={isList ? <LayoutGrid /> : <List />}
            intent="gray-basic"
            onClick={() => onViewChange(isList ? "grid" : "list")}
        />
    )
}
