import { Files, Info, type LucideIcon, RadioTower, Users } from "lucide-react"
import { type ReactNode, useState } from "react"
import type {
    BuiltInTorrentDetails,
    TorrentClientActionRequest,
    TorrentClientTorrent,
} from "@/core/records/torrent-client"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { Card } from "@/ui/layout/card"
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/navigation/tabs"
import { FilesTab } from "./files-tab"
import { GeneralTab } from "./general-tab"
import { PeersTab } from "./peers-tab"
import { TorrentDetailsHeader } from "./torrent-details-header"
import { TrackersTab } from "./trackers-tab"

export interface TorrentDetailsPanelProps {
    torrent?: TorrentClientTorrent | null
    details?: BuiltInTorrentDetails | null
    isLoading: boolean
    perform: (request: TorrentClientActionRequest) => void
    isPending: boolean
    openInExplorer: (folder: { path: string }) => void
    onRename: () => void
}

const TABS: { name: string; icon: LucideIcon }[] = [
    { name: "General", icon: Info },
    { name: "Files", icon: Files },
    { name: "Trackers", icon: RadioTower },
    { name: "Peers", icon: Users },
]

export function TorrentDetailsPanel(props: TorrentDetailsPanelProps) {
    const { torrent, details, isLoading, isPending, openInExplorer, onRename } = props
    const perform = useLatestCallback(props.perform)
    const [trackerDraft, setTrackerDraft] = useState("")

    if (!torrent) {
        return (
            <Card className="px-5 py-10 text-center text-muted text-sm">
                Select a torrent to inspect files, trackers, and peers.
            </Card>
        )
    }
    if (isLoading && !details) {
        return (
            <Card className="p-5">
                <LoadingSpinner />
            </Card>
        )
    }

    const hash = torrent.hash ?? ""
    const commands = { hash, isPending, perform }
    const contents: Record<string, ReactNode> = {
        General: <GeneralTab torrent={torrent} totals={details?.torrent} />,
        Files: <FilesTab key={hash} files={details?.files ?? []} {...commands} />,
        Trackers: (
            <TrackersTab
                trackers={details?.trackers ?? []}
                draft={trackerDraft}
                onDraftChange={setTrackerDraft}
                {...commands}
            />
        ),
        Peers: <PeersTab key={hash} peers={details?.peers ?? []} />,
    }
    return (
        <Card className="space-y-4 p-4 sm:p-5">
            <TorrentDetailsHeader {...{ torrent, isPending, perform, openInExplorer, onRename }} />
            <Tabs defaultValue="General" listClass="w-fit flex-nowrap" triggerClass="gap-1.5 px-2.5 text-sm sm:px-4">
                <TabsList>
                    {TABS.map(({ name, icon: Icon }) => (
                        <TabsTrigger key={name} value={name}>
                            <Icon className="size-4 max-sm:hidden" />
                            {name}
                        </TabsTrigger>
                    ))}
                </TabsList>
                {TABS.map(({ name }) => (
                    <TabsContent key={name} value={name} className="pt-4">
                        {contents[name]}
                    </TabsContent>
                ))}
            </Tabs>
        </Card>
    )
}
