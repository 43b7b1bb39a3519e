/*
 * Shows the heading of the app tab and its action buttons. Opening the data directory is a plain
 * request with the path from the server status. The update check takes more steps: it asks the
 * server, puts a found update in the query cache and then opens the update dialog through a shared
 * atom.
 */
import { useSetAtom } from "jotai"
import { FolderOpen, RefreshCw, Server } from "lucide-react"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { useOpenInExplorer } from "@/core/api/explorer"
import { useCheckForUpdates } from "@/core/api/releases"
import { toast } from "@/core/browser/toast"
import { desktopUpdateModalOpenAtom } from "@/core/state/desktop-update"
import { queryClient } from "@/core/state/query-client"
import { useServerStatus } from "@/core/state/server-status"
import { Button } from "@/ui/feedback/button"
import { SettingsPageHeader } from "../../frame/settings-page-header"
import { RecordIssueButton } from "../../places"

export function AppTabHeader() {
    // Undefined until the server status is available. The button is left out in that case, because
    // its click handler has to send a path.
    const dataDir = useServerStatus()?.dataDir
    const { mutate: openInExplorer } = useOpenInExplorer()
    return (
        <div className="space-y-4">
            <SettingsPageHeader title="App" description="General app settings" icon={Server} />
            <div className="flex flex-wrap gap-2">
                {dataDir && (
                    <Button
                        intent="gray-outline"
                        size="sm"
                        leftIcon={<FolderOpen />}
                        onClick={() => openInExplorer({ path: dataDir })}
                    >
                        Open Data directory
                    </Button>
                )}
                <RecordIssueButton intent="gray-outline" />
                <CheckForUpdatesButton />
            </div>
        </div>
    )
}

function CheckForUpdatesButton() {
    const openUpdateModal = useSetAtom(desktopUpdateModalOpenAtom)
    // Runs with the result of the check. A missing update, or one without a `release`, ends in the
    // toast, and neither the cache nor the dialog is touched.
    const { mutate: check, isPending } = useCheckForUpdates((update) => {
        if (!update?.release) {
            toast.success("You are running the latest version")
            return
        }
        // Stores the update under the key of the latest-update query before the dialog opens, so
        // readers of that query get this result without another request.
        queryClient.setQueryData([API_ENDPOINTS.RELEASES.GetLatestUpdate.key], update)
        // The desktop application also checks for its own update. Ignore a failure, because the dialog can still show
        // the server's update.
        window.desktopBridge?.checkForUpdates().catch(() => {})
        // Doesn't wait for the desktop check above, so a slow check can't delay the dialog. In a
        // browser without `desktopBridge`, the optional chain skips that whole call, including
        // `catch`.
        openUpdateModal(true)
    })
    return (
        <Button
            data-check-for-updates-button
            intent="gray-outline"
            size="sm"
            leftIcon={<RefreshCw />}
            loading={isPending}
            onClick={() => check()}
        >
            Check for updates
        </Button>
    )
}
