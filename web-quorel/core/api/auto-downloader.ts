/*
 * Hooks for the auto downloader's rules, items, profiles, runs and settings. Queries load the
 * lists, and mutations name the lists to refetch once they are done, through steps such as
 * `refetchRules` that several of them share. Updates of rules, profiles and settings take only the
 * changed members: `build` loads the stored record, lays the change over it and returns the
 * complete request. Creating several rules at once bypasses the mutation factory and calls
 * `tovFetch` directly, because one hook call then covers many requests.
 */
import { useMutation } from "@tanstack/react-query"
import type {
    AutoDownloaderProfile,
    AutoDownloaderRule,
    DeleteAutoDownloaderItemRequest,
    RunAutoDownloaderSimulationRequest,
    SaveAutoDownloaderRuleRequest,
} from "../records/auto-downloader"
import type { AutoDownloaderSettings } from "../records/server-settings"
import { API_ENDPOINTS } from "./endpoints"
import { type FormChange, mergeFormChange } from "./form-change"
import { mutation, query } from "./hook-factories"
import { loadRecord } from "./load-record"
import { requireRecord, useRecordChange } from "./record-change"
import { tovFetch } from "./request"
import { loadSettings, refetchSettings, SERVER_SETTINGS_RECORD } from "./settings"
import { inOrder, invalidate, success } from "./success-steps"

export const useGetAutoDownloaderRules = query(
    "AUTO_DOWNLOADER",
    "GetAutoDownloaderRules",
).returnsList<AutoDownloaderRule>()

export const useGetAutoDownloaderRulesByAnime = query(
    "AUTO_DOWNLOADER",
    "GetAutoDownloaderRulesByAnime",
).returnsList<AutoDownloaderRule>()

/**
 * Rules are cached in two forms, as the full list and per anime. A mutation that changes rules has
 * to refetch both, or one of them would keep showing old rules.
 */
const refetchRules = invalidate("AUTO_DOWNLOADER", "GetAutoDownloaderRules")
const refetchRulesByAnime = invalidate("AUTO_DOWNLOADER", "GetAutoDownloaderRulesByAnime")

/** Success shows no toast, because the callers report it themselves. */
export const useCreateAutoDownloaderRule = mutation(
    "AUTO_DOWNLOADER",
    "CreateAutoDownloaderRule",
).sends<SaveAutoDownloaderRuleRequest>({ onSuccess: [refetchRules, refetchRulesByAnime] })

/**
 * Creates several rules and returns the outcome of each request. The caller reports successes and failures to the user.
 */
export function useCreateAutoDownloaderRules() {
    const { endpoint, methods } = API_ENDPOINTS.AUTO_DOWNLOADER.CreateAutoDownloaderRule
    return useMutation({
        // The requests start together, and a failed one doesn't reject the mutation. If the second
        // of three rules is refused, the result is fulfilled, rejected, fulfilled, in the order of
        // `rules`.
        mutationFn: (rules: AutoDownloaderRule[]) =>
            Promise.allSettled(rules.map((rule) => tovFetch({ endpoint, method: methods[0], data: { rule } }))),
        // Runs once for the whole batch rather than once per rule, and also if some or all of the
        // requests failed, since others may have created rules.
        onSettled: () => inOrder(refetchRules, refetchRulesByAnime)(undefined, undefined),
    })
}

const loadRules = loadRecord("AUTO_DOWNLOADER", "GetAutoDownloaderRules").returns<AutoDownloaderRule[]>()

/**
 * `mutate` takes the `dbId` of a rule and its changed members. `complete` fills in members that the stored rule lacks.
 */
export function useUpdateAutoDownloaderRule(complete = (rule: AutoDownloaderRule) => rule) {
    // The record name stands for the whole list, so changes to different rules share it.
    return useRecordChange(API_ENDPOINTS.AUTO_DOWNLOADER.UpdateAutoDownloaderRule, {
        record: "auto-downloader-rules",
        build: async (change: AutoDownloaderRule): Promise<SaveAutoDownloaderRuleRequest> => {
            // The rules are loaded from the server when the change is built, not taken from what
            // the component shows, which may be out of date.
            const stored = (await loadRules())?.find(({ dbId }) => dbId === change.dbId)
            // Later spreads win: defaults from `complete` can fill gaps, and the change overrides
            // both. A stored `{ dbId: 5, enabled: false }` with the change `{ dbId: 5, enabled:
            // true }` is sent as enabled. A member that is present in the change but undefined
            // also replaces the stored one.
            return { rule: { ...complete(requireRecord(stored, "This rule doesn't exist any more")), ...change } }
        },
        onSuccess: [success("Rule updated")],
        refetches: [refetchRules, refetchRulesByAnime],
    })
}

/** The ID -1 deletes all rules for anime that have ended. */
export const useDeleteAutoDownloaderRule = mutation("AUTO_DOWNLOADER", "DeleteAutoDownloaderRule").sends({
    onSuccess: [success("Rule deleted")],
    refetches: [refetchRules, refetchRulesByAnime],
})

export const useDeleteAutoDownloaderItem = mutation(
    "AUTO_DOWNLOADER",
    "DeleteAutoDownloaderItem",
).sends<DeleteAutoDownloaderItemRequest>({
    onSuccess: [success("Item deleted"), invalidate("AUTO_DOWNLOADER", "GetAutoDownloaderItems"), refetchRulesByAnime],
})

export const useGetAutoDownloaderProfiles = query(
    "AUTO_DOWNLOADER",
    "GetAutoDownloaderProfiles",
).returnsList<AutoDownloaderProfile>()

const refetchProfiles = invalidate("AUTO_DOWNLOADER", "GetAutoDownloaderProfiles")

/**
 * The refetch step comes before the toast here, whereas an update has its toast in `onSuccess` and
 * its refetch in `refetches`.
 */
export const useCreateAutoDownloaderProfile = mutation(
    "AUTO_DOWNLOADER",
    "CreateAutoDownloaderProfile",
).sends<AutoDownloaderProfile>({ onSuccess: [refetchProfiles, success("Profile created")] })

const loadProfiles = loadRecord("AUTO_DOWNLOADER", "GetAutoDownloaderProfiles").returns<AutoDownloaderProfile[]>()

/** `mutate` takes the `dbId` of a profile and its changed members. */
export function useUpdateAutoDownloaderProfile() {
    return useRecordChange(API_ENDPOINTS.AUTO_DOWNLOADER.UpdateAutoDownloaderProfile, {
        record: "auto-downloader-profiles",
        build: async (change: AutoDownloaderProfile) => {
            const stored = (await loadProfiles())?.find(({ dbId }) => dbId === change.dbId)
            // Unlike a rule, which is wrapped in a `rule` member, the merged profile is itself the
            // request body. Stored members that the form doesn't know are sent back unchanged.
            return { ...requireRecord(stored, "This profile doesn't exist any more"), ...change }
        },
        onSuccess: [success("Profile updated")],
        refetches: [refetchProfiles],
    })
}

export const useDeleteAutoDownloaderProfile = mutation("AUTO_DOWNLOADER", "DeleteAutoDownloaderProfile").sends({
    onSuccess: [refetchProfiles, success("Profile deleted")],
})

/** Refetches the rules after a delay, because the server responds before the run has changed them. */
export const useRunAutoDownloader = mutation("AUTO_DOWNLOADER", "RunAutoDownloader").sends({
    onSuccess: [
        success("Auto downloader started"),
        () => {
            // The step returns nothing, so the mutation doesn't wait for the timer. The timer
            // isn't tied to the component either and still fires after it has unmounted.
            setTimeout(refetchRules, 1000)
        },
    ],
})

/** The response is untyped, because the client only displays it. */
export const useRunAutoDownloaderSimulation = mutation(
    "AUTO_DOWNLOADER",
    "RunAutoDownloaderSimulation",
).sends<RunAutoDownloaderSimulationRequest>()

export function useSaveAutoDownloaderSettings() {
    // Uses the record name of the server settings as a whole, although only their `autoDownloader`
    // part is changed.
    return useRecordChange(API_ENDPOINTS.SETTINGS.SaveAutoDownloaderSettings, {
        record: SERVER_SETTINGS_RECORD,
        // The change is merged into the settings loaded at this moment, so the form needs to pass
        // only what it changed.
        build: async (change: FormChange<AutoDownloaderSettings>) =>
            mergeFormChange((await loadSettings()).autoDownloader, change),
        onSuccess: [success("Settings saved")],
        refetches: refetchSettings,
    })
}
