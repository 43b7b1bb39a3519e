import { useAtomValue } from "jotai"
import { RefreshCw } from "lucide-react"
import type { EntryListData } from "@/core/records/list-entry"
import { IconButton } from "@/ui/feedback/button"
import { Tooltip } from "@/ui/overlays/tooltip"
import { mangaPreferencesSyncedAtom } from "../../preferences/manga-preferences"
import type { SourceRefresh } from "./use-source-refresh"

interface RefreshSourceButtonProps {
    refresh: SourceRefresh
    hasSource: boolean
    listStatus: EntryListData["status"]
}

export function RefreshSourceButton({ refresh, hasSource, listStatus }: RefreshSourceButtonProps) {
    const isSynced = useAtomValue(mangaPreferencesSyncedAtom)
    const isBeingRead = listStatus === "CURRENT" || listStatus === "REPEATING"
    const label = refresh.isRunning ? "Refresh running" : "Refresh source"
    return (
        <Tooltip
            trigger={
                <IconButton
                    intent="gray-subtle"
                    icon={<RefreshCw />}
                    aria-label={label}
                    loading={refresh.isStarting || refresh.isRunning}
                    disabled={!isSynced || !hasSource || !isBeingRead}
                    // Show the tooltip even while the button is disabled, because the tooltip may explain why.
                    className="disabled:pointer-events-auto disabled:cursor-default"
                    onClick={refresh.start}
                />
            }
        >
            {isBeingRead ? label : "Source refresh is available for current and re-reading manga"}
        </Tooltip>
    )
}
