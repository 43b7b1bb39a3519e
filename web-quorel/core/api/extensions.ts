import { useQueryClient } from "@tanstack/react-query"
import { atom, useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import { toast } from "../browser/toast"
import type {
    AllExtensions,
    Extension,
    ExtensionPlaygroundResult,
    ExtensionUpdate,
    ExtensionUserConfigData,
    FetchExternalExtensionDataRequest,
    GetAllExtensionsRequest,
    GrantPluginPermissionsRequest,
    InstallExternalExtensionReply,
    InstallExternalExtensionRepositoryReply,
    InstallExternalExtensionRepositoryRequest,
    InstallExternalExtensionRequest,
    PluginSettings,
    ReloadExternalExtensionRequest,
    RunExtensionPlaygroundCodeRequest,
    SaveExtensionUserConfigRequest,
    SetExternalExtensionDisabledRequest,
    SetPluginSettingsPinnedTraysRequest,
    UninstallExternalExtensionRequest,
    UpdateExtensionCodeRequest,
} from "../records/extension"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, type QueryOptions, query } from "./hook-factories"
import { loadRecord } from "./load-record"
import { useOperationMutation } from "./operation-mutation"
import { requireRecord, useRecordChange } from "./record-change"
import { tovFetch } from "./request"
import { useServerQuery } from "./server-query"
import { inOrder, invalidate, success, withoutWaiting } from "./success-steps"

/** As the last list of all extensions tells it. */
export const invalidExtensionCountAtom = atom(0)

export function useInvalidExtensionCount(): number {
    return useAtomValue(invalidExtensionCountAtom)
}

const useQueryAllExtensions = query("EXTENSIONS", "GetAllExtensions")
    .sends<GetAllExtensionsRequest>(({ withUpdates }) => [withUpdates])
    .returns<AllExtensions>({ gcTime: 0 })

/** Also keeps the count of invalid extensions. */
export function useGetAllExtensions(withUpdates: boolean, options?: QueryOptions<AllExtensions>) {
    const allExtensions = useQueryAllExtensions({ withUpdates }, options)
    const setInvalidExtensionCount = useSetAtom(invalidExtensionCountAtom)
    const { data } = allExtensions
    useEffect(() => {
        if (data !== undefined) setInvalidExtensionCount(countInvalidExtensions(data))
    }, [data, setInvalidExtensionCount])
    return allExtensions
}

function countInvalidExtensions(all: AllExtensions | null): number {
    return (all?.invalidExtensions?.length ?? 0) + (all?.invalidUserConfigExtensions?.length ?? 0)
}

export const useListExtensionData = query("EXTENSIONS", "ListExtensionData").returns<Extension[]>()

export const useListMangaProviderExtensions = query("EXTENSIONS", "ListMangaProviderExtensions").returns<Extension[]>()

export const useListOnlinestreamProviderExtensions = query("EXTENSIONS", "ListOnlinestreamProviderExtensions").returns<
    Extension[]
>()

export const useListAnimeTorrentProviderExtensions = query("EXTENSIONS", "ListAnimeTorrentProviderExtensions").returns<
    Extension[]
>()

export const useListAnimeEntryEpisodeTabExtensions = query("EXTENSIONS", "ListAnimeEntryEpisodeTabExtensions").returns<
    Extension[]
>()

export const useListCustomSourceExtensions = query("EXTENSIONS", "ListCustomSourceExtensions").returns<Extension[]>()

export const useListDevelopmentModeExtensions = query("EXTENSIONS", "ListDevelopmentModeExtensions").returns<
    Extension[]
>()

export const useGetExtensionUpdateData = query("EXTENSIONS", "GetExtensionUpdateData").returns<ExtensionUpdate[]>()

/** The server's own marketplace when the address is empty. */
function buildMarketplaceRequest(marketplaceUrl: string) {
    const { key, methods, endpoint } = API_ENDPOINTS.EXTENSIONS.GetMarketplaceExtensions
    return {
        method: methods[0],
        endpoint: marketplaceUrl ? `${endpoint}?marketplace=${encodeURIComponent(marketplaceUrl)}` : endpoint,
        queryKey: [key, marketplaceUrl],
    }
}

export function useGetMarketplaceExtensions(marketplaceUrl: string, options?: QueryOptions<Extension[]>) {
    return useServerQuery<Extension[]>({ ...options, ...buildMarketplaceRequest(marketplaceUrl) })
}

/** Asks a repository anew, for the list that shows it, too. Fails when there is no answer. */
export function useFetchMarketplaceExtensions() {
    const client = useQueryClient()
    return async (marketplaceUrl: string): Promise<void> => {
        const { queryKey, ...request } = buildMarketplaceRequest(marketplaceUrl)
        const queryFn = async () => (await tovFetch<Extension[]>(request)) ?? null
        await client.fetchQuery({ queryKey, queryFn })
    }
}

export const useGetExtensionPayload = query("EXTENSIONS", "GetExtensionPayload").returns<string>()

export const useUpdateExtensionCode = mutation("EXTENSIONS", "UpdateExtensionCode").sends<UpdateExtensionCodeRequest>({
    onSuccess: [success("Extension updated successfully.")],
})

export const useGetExtensionUserConfig = query("EXTENSIONS", "GetExtensionUserConfig").returns<ExtensionUserConfigData>(
    { gcTime: 0 },
)

const loadExtensionUserConfig = loadRecord("EXTENSIONS", "GetExtensionUserConfig").returns<ExtensionUserConfigData>()

/** Takes the changed values. One that is empty has its default again. */
export function useSaveExtensionUserConfig(id: string) {
    return useRecordChange(API_ENDPOINTS.EXTENSIONS.SaveExtensionUserConfig, {
        record: `extension-config/${id}`,
        build: async (change: SaveExtensionUserConfigRequest["values"]): Promise<SaveExtensionUserConfigRequest> => {
            const { userConfig, savedUserConfig } = requireRecord(await loadExtensionUserConfig(id))
            const values = { ...savedUserConfig?.values, ...change }
            const fields = (userConfig?.fields ?? []).map((field) => [
                field.name ?? "",
                values[field.name ?? ""] || (field.default ?? ""),
            ])
            return { id, version: userConfig?.version ?? 0, values: Object.fromEntries(fields) }
        },
        onSuccess: [success("Config saved successfully.")],
    })
}

export function useFetchExternalExtensionData(id?: string | null) {
    return useOperationMutation<Extension, FetchExternalExtensionDataRequest>(
        API_ENDPOINTS.EXTENSIONS.FetchExternalExtensionData,
        { about: [id] },
    )
}

// Changes of extensions refetch no lists here: the server tells on the socket when it has reloaded its extensions.

export const useInstallExternalExtension = mutation("EXTENSIONS", "InstallExternalExtension").sends<
    InstallExternalExtensionRequest,
    InstallExternalExtensionReply
>()

export const useInstallExternalExtensionRepository = mutation("EXTENSIONS", "InstallExternalExtensionRepository").sends<
    InstallExternalExtensionRepositoryRequest,
    InstallExternalExtensionRepositoryReply
>()

export const useUninstallExternalExtension = mutation(
    "EXTENSIONS",
    "UninstallExternalExtension",
).sends<UninstallExternalExtensionRequest>({ onSuccess: [success("Extension uninstalled successfully.")] })

export const useReloadExternalExtension = mutation(
    "EXTENSIONS",
    "ReloadExternalExtension",
).sends<ReloadExternalExtensionRequest>({
    onSuccess: [
        success("Extension reloaded successfully."),
        withoutWaiting(invalidate("EXTENSIONS", "ListDevelopmentModeExtensions")),
        withoutWaiting(invalidate("EXTENSIONS", "GetPluginSettings")),
    ],
})

export const useSetExternalExtensionDisabled = mutation(
    "EXTENSIONS",
    "SetExternalExtensionDisabled",
).sends<SetExternalExtensionDisabledRequest>({
    onSuccess: [(_, { disabled }) => toast.success(disabled ? "Extension disabled." : "Extension enabled.")],
})

export const useGetPluginSettings = query("EXTENSIONS", "GetPluginSettings").returns<PluginSettings>()

const loadPluginSettings = loadRecord("EXTENSIONS", "GetPluginSettings").returns<PluginSettings>()

interface TrayPin {
    extensionId: string
    isPinned: boolean
}

/** Changes one tray's pin. */
export function useSetPluginSettingsPinnedTrays() {
    return useRecordChange(API_ENDPOINTS.EXTENSIONS.SetPluginSettingsPinnedTrays, {
        record: "pinned-trays",
        build: async ({ extensionId, isPinned }: TrayPin): Promise<SetPluginSettingsPinnedTraysRequest> => {
            const pinnedIds = (await loadPluginSettings())?.pinnedTrayPluginIds ?? []
            const others = pinnedIds.filter((id) => id !== extensionId)
            return { pinnedTrayPluginIds: isPinned ? [...others, extensionId] : others }
        },
        refetches: [withoutWaiting(invalidate("EXTENSIONS", "GetPluginSettings"))],
    })
}

const finishGrant = inOrder(
    success("Plugin permissions granted successfully."),
    withoutWaiting(invalidate("EXTENSIONS", "GetPluginSettings")),
    withoutWaiting(invalidate("EXTENSIONS", "GetAllExtensions")),
)

/** The reply is false while the server still waits for a code, which it tells on the socket. */
export const useGrantPluginPermissions = mutation("EXTENSIONS", "GrantPluginPermissions").sends<
    GrantPluginPermissionsRequest,
    boolean
>({ onSuccess: [(isGranted, request) => isGranted && finishGrant(isGranted, request)] })

/** The code in a "grant-plugin-permission-check" event, if the event is about this extension. */
export function readPluginPermissionCode(payload: string, extensionId: string): string | undefined {
    const [id, code = ""] = payload.split("$$$")
    return id === extensionId ? code : undefined
}

export const useRunExtensionPlaygroundCode = mutation("EXTENSIONS", "RunExtensionPlaygroundCode").sends<
    RunExtensionPlaygroundCodeRequest,
    ExtensionPlaygroundResult
>()
