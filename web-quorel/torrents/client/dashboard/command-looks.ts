import {
    ArrowDown,
    ArrowUp,
    FolderInput,
    FolderOpen,
    ListOrdered,
    type LucideIcon,
    Megaphone,
    Pause,
    PencilLine,
    Play,
    ScanSearch,
    Trash2,
    Zap,
} from "lucide-react"
import type { TorrentCommandName } from "./torrent-commands"

export const COMMAND_LOOKS: Record<TorrentCommandName, { label: string; icon: LucideIcon }> = {
    resume: { label: "Resume", icon: Play },
    pause: { label: "Pause", icon: Pause },
    "queue-up": { label: "Move up", icon: ArrowUp },
    "queue-down": { label: "Move down", icon: ArrowDown },
    "force-start": { label: "Force start", icon: Zap },
    "move-storage": { label: "Change save path", icon: FolderInput },
    recheck: { label: "Recheck", icon: ScanSearch },
    reannounce: { label: "Reannounce", icon: Megaphone },
    remove: { label: "Remove", icon: Trash2 },
    rename: { label: "Rename", icon: PencilLine },
    "open-folder": { label: "Open folder", icon: FolderOpen },
    "set-sequential": { label: "Sequential", icon: ListOrdered },
}
