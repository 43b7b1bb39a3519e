import { useAtomValue } from "jotai"
import { RefreshCw } from "lucide-react"
import type { EntryListData } from "@/core/records/list-entry"
import { Button } from "@/ui/feedback/button"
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
    return (
        <Button
            intent="gray-subtle"
            leftIcon={<RefreshCw />}
            loading={refresh.isStarting || refresh.isRunning}
            disabled={!isSynced || !hasSource || !isBeingRead}
            title={isBeingRead ? undefined : "Source refresh is available for current and re-reading manga"}
            // The title has to show.
            className="disabled:pointer-events-auto disabled:cursor-default"
            onClick={refresh.start}
        >
            {refresh.isRunning ? "Refresh running" : "Refresh source"}
        </Button>
    )
}
