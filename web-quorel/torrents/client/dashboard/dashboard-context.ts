import { createContext, use } from "react"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import type { PerformTorrentCommand } from "./use-torrent-commands"

/** Commands that open a dialog before they are sent. */
export type DialogCommandName = "rename" | "move-storage" | "remove"

export interface DashboardControls {
    /** All torrents in the torrent client, in queue order. */
    torrents: TorrentClientTorrent[]
    /** True while the server processes a command. */
    isPending: boolean
    perform: PerformTorrentCommand
    ask: (command: DialogCommandName, torrent: TorrentClientTorrent) => void
    openFolder: (folder: { path: string }) => void
}

const DashboardContext = createContext<DashboardControls | undefined>(undefined)

export const DashboardProvider = DashboardContext.Provider

export function useDashboard(): DashboardControls {
    const controls = use(DashboardContext)
    if (!controls) throw new Error("useDashboard must be used inside DashboardProvider")
    return controls
}
