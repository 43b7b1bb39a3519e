import type {
    AutoDownloaderItem,
    AutoDownloaderProfile,
    AutoDownloaderRule,
    DeleteAutoDownloaderItemRequest,
    RunAutoDownloaderSimulationRequest,
    SaveAutoDownloaderRuleRequest,
} from "../records/auto-downloader"
import { mutation, query } from "./hook-factories"
import { invalidate, success } from "./success-steps"

export const useGetAutoDownloaderRules = query("AUTO_DOWNLOADER", "GetAutoDownloaderRules").returns<
    AutoDownloaderRule[]
>()

export const useGetAutoDownloaderRulesByAnime = query("AUTO_DOWNLOADER", "GetAutoDownloaderRulesByAnime").returns<
    AutoDownloaderRule[]
>()

const refetchRules = invalidate("AUTO_DOWNLOADER", "GetAutoDownloaderRules")
const refetchRulesByAnime = invalidate("AUTO_DOWNLOADER", "GetAutoDownloaderRulesByAnime")

export const useCreateAutoDownloaderRule = mutation(
    "AUTO_DOWNLOADER",
    "CreateAutoDownloaderRule",
).sends<SaveAutoDownloaderRuleRequest>({ onSuccess: [refetchRules, refetchRulesByAnime, success("Rule created")] })

export const useUpdateAutoDownloaderRule = mutation(
    "AUTO_DOWNLOADER",
    "UpdateAutoDownloaderRule",
).sends<SaveAutoDownloaderRuleRequest>({ onSuccess: [refetchRules, refetchRulesByAnime, success("Rule updated")] })

/** The id -1 stands for all rules of anime that have ended. */
export const useDeleteAutoDownloaderRule = mutation("AUTO_DOWNLOADER", "DeleteAutoDownloaderRule").sends({
    onSuccess: [refetchRules, refetchRulesByAnime, success("Rule deleted")],
})

export const useGetAutoDownloaderItems = query("AUTO_DOWNLOADER", "GetAutoDownloaderItems").returns<
    AutoDownloaderItem[]
>()

export const useDeleteAutoDownloaderItem = mutation(
    "AUTO_DOWNLOADER",
    "DeleteAutoDownloaderItem",
).sends<DeleteAutoDownloaderItemRequest>({
    onSuccess: [success("Item deleted"), invalidate("AUTO_DOWNLOADER", "GetAutoDownloaderItems"), refetchRulesByAnime],
})

export const useGetAutoDownloaderProfiles = query("AUTO_DOWNLOADER", "GetAutoDownloaderProfiles").returns<
    AutoDownloaderProfile[]
>()

const refetchProfiles = invalidate("AUTO_DOWNLOADER", "GetAutoDownloaderProfiles")

export const useCreateAutoDownloaderProfile = mutation(
    "AUTO_DOWNLOADER",
    "CreateAutoDownloaderProfile",
).sends<AutoDownloaderProfile>({ onSuccess: [refetchProfiles, success("Profile created")] })

export const useUpdateAutoDownloaderProfile = mutation(
    "AUTO_DOWNLOADER",
    "UpdateAutoDownloaderProfile",
).sends<AutoDownloaderProfile>({ onSuccess: [refetchProfiles, success("Profile updated")] })

export const useDeleteAutoDownloaderProfile = mutation("AUTO_DOWNLOADER", "DeleteAutoDownloaderProfile").sends({
    onSuccess: [refetchProfiles, success("Profile deleted")],
})

/** The server answers before the run has changed any rule. */
export const useRunAutoDownloader = mutation("AUTO_DOWNLOADER", "RunAutoDownloader").sends({
    onSuccess: [
        success("Auto downloader started"),
        () => {
            setTimeout(refetchRules, 1000)
        },
    ],
})

/** The result is for reading only, in whatever form the server gives it. */
export const useRunAutoDownloaderSimulation = mutation(
    "AUTO_DOWNLOADER",
    "RunAutoDownloaderSimulation",
).sends<RunAutoDownloaderSimulationRequest>()
