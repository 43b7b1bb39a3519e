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
import { useChangesUnderWay, useRecordChange } from "./record-change"
import { invalidate, type SuccessStep, success } from "./success-steps"

const logger = createLogger("Status")

/** The server may still be starting, so the first failures are expected. */
export const useGetStatus = query("STATUS", "GetStatus").returns<ServerStatus>({
    retry: 6,
    retryDelay: 1000,
    muteError: true,
})

export const loadStatus = loadRecord("STATUS", "GetStatus").returns<ServerStatus>()

/**
 * For changes whose reply is the new status. It goes into the cache, too: the app is drawn anew when a local user logs in
 * or out, and then shows what the cache holds.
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

/** The whole new layout, made of the one that the server has now, which is null before the first. */
export type HomeItemsChange = (current: HomeItem[] | null) => HomeItem[]

/** Says nothing of its success: whoever sends an edit can name it. */
export function useUpdateHomeItems() {
    return useRecordChange(API_ENDPOINTS.STATUS.UpdateHomeItems, {
        record: "home-items",
        build: async (change: HomeItemsChange) => ({ items: change((await loadHomeItems()) ?? null) }),
        onSuccess: [invalidate("STATUS", "GetHomeItems")],
    })
}

/** Those that the server has not confirmed yet, the oldest first. */
export function useHomeItemsChangesUnderWay(): HomeItemsChange[] {
    return useChangesUnderWay([API_ENDPOINTS.STATUS.UpdateHomeItems.key])
}

export const useGetLogFilenames = query("STATUS", "GetLogFilenames").returnsList<string>()

export const useDeleteLogs = mutation("STATUS", "DeleteLogs").sends<{ filenames: string[] }>({
    onSuccess: [success("Logs deleted")],
    refetches: [invalidate("STATUS", "GetLogFilenames")],
})

/** The text of one log file. */
export const useGetLogContent = query("STATUS", "GetLogContent").returns<string>()

/** Copies the log that the server is writing now. */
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

/** Loads only when its caller refetches it. */
export const useGetMemoryStats = query("STATUS", "GetMemoryStats").returns<MemoryStats>({ enabled: false })

export const useForceGC = mutation("STATUS", "ForceGC").sends({
    onSuccess: [invalidate("STATUS", "GetMemoryStats"), success("Garbage collection completed")],
})
