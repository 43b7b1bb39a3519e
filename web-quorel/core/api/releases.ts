import { toast } from "../browser/toast"
import type {
    ChangelogEntry,
    DownloadMacQuorelUpdateRequest,
    DownloadReleaseReply,
    DownloadReleaseRequest,
    InstallLatestUpdateRequest,
    LatestUpdate,
} from "../records/app-update"
import type { ServerStatus } from "../records/server-status"
import { API_ENDPOINTS } from "./endpoints"
import { useOpenInExplorer } from "./explorer"
import { mutation, query } from "./hook-factories"
import { useOperationMutation } from "./operation-mutation"
import { useServerList } from "./server-query"
import { showStatus } from "./status"
import { info } from "./success-steps"

export const useGetLatestUpdate = query("RELEASES", "GetLatestUpdate").returns<LatestUpdate>()

/** Loads the changelogs of the releases between two versions. */
export function useGetChangelog(before: string, after: string, { enabled = true } = {}) {
    const { key, endpoint, methods } = API_ENDPOINTS.RELEASES.GetChangelog
    return useServerList<ChangelogEntry>({
        endpoint,
        method: methods[0],
        params: { before, after },
        queryKey: [key, before, after],
        enabled: enabled && !!before && !!after,
    })
}

export const useCheckForUpdates = mutation("RELEASES", "CheckForUpdates").sends<void, LatestUpdate>()

export const useInstallLatestUpdate = mutation("RELEASES", "InstallLatestUpdate").sends<
    InstallLatestUpdateRequest,
    ServerStatus
>({
    onSuccess: [showStatus, info("Installing update...")],
})

/** Downloads a release into a folder, then opens the folder. */
export function useDownloadRelease() {
    const { mutate: openInExplorer } = useOpenInExplorer()
    return useOperationMutation<DownloadReleaseReply, DownloadReleaseRequest>(API_ENDPOINTS.DOWNLOAD.DownloadRelease, {
        onSuccess: [
            (reply) => {
                if (reply?.error) toast.error(reply.error)
                else toast.success("Update downloaded successfully!")
                // Open the folder even if unpacking failed, because it still contains the downloaded release.
                if (reply?.destination) openInExplorer({ path: reply.destination })
            },
        ],
    })
}

export const useDownloadMacQuorelUpdate = mutation(
    "DOWNLOAD",
    "DownloadMacQuorelUpdate",
).sends<DownloadMacQuorelUpdateRequest>()
