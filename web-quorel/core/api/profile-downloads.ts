/*
 * Downloads performance profiles from the server and hands them to the browser. Each exported hook
 * only describes its download: query string, toast texts and what to do with the finished data.
 * The shared hook at the end of the chain makes the request, shows the toasts and calls `deliver`
 * once the whole body has arrived.
 */
import { useMutation } from "@tanstack/react-query"
import { useAtomValue } from "jotai"
import { createLogger } from "../browser/logger"
import { openTab } from "../browser/open-tab"
import { saveFile } from "../browser/save-file"
import { toast } from "../browser/toast"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { API_ENDPOINTS, type OperationName } from "./endpoints"
import { getServerBaseUrl } from "./server-address"

const logger = createLogger("Profiles")

interface ProfileDownload {
    /** Query string, including the "?". */
    query?: string
    startText: string
    successText: string
    failureText: string
    deliver: (profile: Blob) => void
}

export function useGetMemoryProfile() {
    return useProfileDownload("GetMemoryProfile", ({ profileType = "heap" }: { profileType?: "heap" | "allocs" }) => ({
        query: `?${profileType}=true`,
        startText: `Generating ${profileType} profile...`,
        successText: `Profile "${profileType}" downloaded`,
        failureText: `Failed to download ${profileType} profile`,
        // The time stamp is taken when the profile arrives, not when the download starts.
        deliver: (profile) => saveFile(profile, `tovarin-${profileType}-profile-${getTimeStamp()}.pprof`),
    }))
}

export function useGetCPUProfile() {
    return useProfileDownload("GetCPUProfile", ({ duration }: { duration?: number }) => {
        // `||` rather than `??`, so that 0 and NaN also become 30 seconds.
        const seconds = duration || 30
        return {
            query: `?duration=${seconds}`,
            startText: `Generating CPU profile for ${seconds} seconds...`,
            successText: `CPU profile (${seconds}s) downloaded`,
            failureText: "Failed to download CPU profile",
            deliver: (profile) => saveFile(profile, `tovarin-cpu-profile-${getTimeStamp()}.pprof`),
        }
    })
}

export function useGetGoRoutineProfile() {
    return useProfileDownload("GetGoRoutineProfile", () => ({
        startText: "Generating goroutine profile...",
        successText: "Goroutine profile downloaded",
        failureText: "Failed to download goroutine profile",
        deliver: (profile) => openTab(URL.createObjectURL(profile)),
    }))
}

/** Doesn't use `tovFetch`, because profiles are binary data and `tovFetch` expects JSON. */
function useProfileDownload<Request = void>(
    operation: OperationName<"STATUS">,
    describe: (request: Request) => ProfileDownload,
) {
    const password = useAtomValue(serverAuthTokenAtom)
    const { key, endpoint } = API_ENDPOINTS.STATUS[operation]
    return useMutation({
        mutationKey: [key],
        // The order matters: the success toast comes after `deliver`, so an error while reading or
        // delivering the profile leads to the failure toast instead.
        mutationFn: async (request: Request) => {
            const { query = "", startText, successText, deliver } = describe(request)
            toast.info(startText)
            const reply = await fetch(getServerBaseUrl() + endpoint + query, {
                headers: password ? { "X-Tovarin-Token": password } : {},
            })
            // `fetch` doesn't reject on statuses such as 500. Without this line the error response
            // would be saved as a profile.
            if (!reply.ok) throw new Error(`${endpoint} responded with status ${reply.status}`)
            deliver(await reply.blob())
            toast.success(successText)
        },
        // Describes the request a second time to get the failure text, so `describe` must have no
        // side effects.
        onError: (error, request) => {
            logger.error("Download error:", error)
            toast.error(describe(request).failureText)
        },
    })
}

/** Returns the current time as text for file names, such as "2025-01-31_12-34-56-789Z". */
function getTimeStamp(): string {
    // "2025-01-31T12:34:56.789Z" first becomes "2025-01-31T12-34-56-789Z", then the "T" becomes
    // "_". Windows doesn't allow colons in file names.
    return new Date().toISOString().replace(/[:.]/g, "-").replace("T", "_")
}
