import { Pause, Play, Plus } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import { PageHeader } from "@/ui/layout/page-header"
import { useDashboard } from "./dashboard-context"
import { isCommandPossible } from "./torrent-commands"

export function DashboardHeader({ addTorrent }: { addTorrent: () => void }) {
    const { torrents, isPending, perform } = useDashboard()
    const isPossible = (command: "pause" | "resume") => isCommandPossible(command, torrents, torrents.length)
    return (
        <PageHeader title="Torrent client" description="Manage downloads running directly in Tovarin.">
            <Button
                intent="white"
                className="max-sm:px-2.5"
                leftIcon={<Plus className="size-4" />}
                onClick={addTorrent}
            >
                Add torrent
            </Button>
            <Button
                intent="gray-subtle"
                className="max-sm:px-2.5"
                leftIcon={<Pause className="size-4" />}
                disabled={isPending || !isPossible("pause")}
                onClick={() => perform({ action: "pause-all" })}
            >
                Pause all
            </Button>
            <Button
                intent="gray-subtle"
                className="max-sm:px-2.5"
                leftIcon={<Play className="size-4" />}
                disabled={isPending || !isPossible("resume")}
                onClick={() => perform({ action: "resume-all" })}
            >
                Resume all
            </Button>
        </PageHeader>
    )
}
