import { useCallback } from "react"
import { copyToClipboard } from "../browser/clipboard"
import { getErrorText } from "../browser/error-text"
import { createLogger } from "../browser/logger"
import { toast } from "../browser/toast"
import type { Announcement, GetAnnouncementsRequest } from "../records/announcement"
import type { HomeItem } from "../records/home-item"
import type { MemoryStats } from "../records/memory-stats"
import type { ServerStatus } from "../records/server-status"
import { appStore } from "../state/app-store"
import { queryClient } from "../state/query-client"
import { serverStatusAtom } from "../state/server-status"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, query } from "./hook-factories"
import { loadRecord } from "./load-record"
import { usePendingChanges, useRecordChange } from "./record-change"
import { invalidate, type SuccessStep, success } from "./success-steps"

const logger = createLogger("Status")

/** Retries without a toast, because the server may still be starting. */
export const useGetStatus = query("STATUS", "GetStatus").returns<ServerStatus>({
    retry: 6,
    retryDelay: 1000,
    muteError: true,
})

export const loadStatus = loadRecord("STATUS", "GetStatus").returns<ServerStatus>()

/**
 * Stores the new status that an operation has returned. Also updates the query cache, because layouts would otherwise
 * replace the new status with the cached one when they mount.
 */
export const showStatus: SuccessStep<ServerStatus> = (status) => {
    if (!status) return
    appStore.set(serverStatusAtom, status)
    queryClient.setQueryData([API_ENDPOINTS.STATUS.GetStatus.key], status)
}

export const useGetAnnouncements = mutation("STATUS", "GetAnnouncements").sends<
    GetAnnouncementsRequest,
    Announcement[]
>()

export const useGetHomeItems = query("STATUS", "GetHomeItems").returns<HomeItem[]>()

const loadHomeItems = loadRecord("STATUS", "GetHomeItems").returns<HomeItem[]>()

/** Returns the complete new layout, based on the server's current one, which is null if none has been saved yet. */
export type HomeItemsChange = (current: HomeItem[] | null) => HomeItem[]

/** Success shows no toast, because callers show a more specific message. */
export function useUpdateHomeItems() {
    return useRecordChange(API_ENDPOINTS.STATUS.UpdateHomeItems, {
        record: "home-items",
        build: async (change: HomeItemsChange) => ({ items: change((await loadHomeItems()) ?? null) }),
        onSuccess: [invalidate("STATUS", "GetHomeItems")],
    })
}

/** Returns the changes whose mutations are still pending, oldest first. */
export function useHomeItemsChangesUnderWay(): HomeItemsChange[] {
    return usePendingChanges([API_ENDPOINTS.STATUS.UpdateHomeItems.key])
}

export const useGetLogFilenames = query("STATUS", "GetLogFilenames").returnsList<string>()

export const useDeleteLogs = mutation("STATUS", "DeleteLogs").sends<{ filenames: string[] }>({
    onSuccess: [success("Logs deleted")],
    refetches: [invalidate("STATUS", "GetLogFilenames")],
})

export const useGetLogContent = query("STATUS", "GetLogContent").returns<string>()

/** Loads the server's current log and copies it to the clipboard. */
export const useGetLatestLogContent = mutation("STATUS", "GetLatestLogContent").sends<void, string>({
    onSuccess: [copyLog],
})

export function useCopyLatestLogs() {
    const { mutate } = useGetLatestLogContent()
    return { handleCopyLatestLogs: useCallback(() => mutate(), [mutate]) }
}

export async function copyLog(text: string | null | undefined): Promise<void> {
    if (!text) {
        toast.error("Couldn't fetch logs")
        return
    }
    try {
        await copyToClipboard(text)
        toast.success("Copied to clipboard")
    } catch (error) {
        logger.error("Clipboard write error:", error)
        toast.error(`Failed to copy logs: ${getErrorText(error)}`)
    }
}

/** Only loads when the caller calls `refetch`. */
export const useGetMemoryStats = query("STATUS", "GetMemoryStats").returns<MemoryStats>({ enabled: false })

export const useForceGC = mutation("STATUS", "ForceGC").sends({
    onSuccess: [invalidate("STATUS", "GetMemoryStats"), success("Garbage collection completed")],
})
