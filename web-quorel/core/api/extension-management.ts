import { useQueryClient } from "@tanstack/react-query"
import { toast } from "../browser/toast"
import type {
    Extension,
    ExtensionPlaygroundResult,
    ExtensionUserConfigData,
    FetchExternalExtensionDataRequest,
    GrantPluginPermissionsRequest,
    InstallExternalExtensionReply,
    InstallExternalExtensionRepositoryReply,
    InstallExternalExtensionRepositoryRequest,
    InstallExternalExtensionRequest,
    ReloadExternalExtensionRequest,
    RunExtensionPlaygroundCodeRequest,
    SaveExtensionUserConfigRequest,
    SetExternalExtensionDisabledRequest,
    UninstallExternalExtensionRequest,
    UpdateExtensionCodeRequest,
} from "../records/extension"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, type QueryOptions, query } from "./hook-factories"
import { loadRecord } from "./load-record"
import { useOperationMutation } from "./operation-mutation"
import { requireRecord, useRecordChange } from "./record-change"
import { tovFetch } from "./request"
import { useServerList } from "./server-query"
import { inOrder, invalidate, success, withoutWaiting } from "./success-steps"

// Requests of the screens that manage extensions. Requests that other pages also send are in `extensions.ts`.

/** An empty URL stands for the server's default marketplace. */
function buildMarketplaceRequest(marketplaceUrl: string) {
    const { key, methods, endpoint } = API_ENDPOINTS.EXTENSIONS.GetMarketplaceExtensions
    return {
        method: methods[0],
        endpoint: marketplaceUrl ? `${endpoint}?marketplace=${encodeURIComponent(marketplaceUrl)}` : endpoint,
        queryKey: [key, marketplaceUrl],
    }
}

export function useGetMarketplaceExtensions(marketplaceUrl: string, options?: QueryOptions<Extension[]>) {
    return useServerList<Extension>({ ...options, ...buildMarketplaceRequest(marketplaceUrl) })
}

/**
 * Returns a function that loads a marketplace's extensions and caches them for `useGetMarketplaceExtensions`. The
 * function rejects if the request fails.
 */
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

/** `mutate` takes the changed values. Empty values are replaced with their defaults. */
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

// Installing, uninstalling, enabling or disabling extensions doesn't refetch any lists here. The server sends an event
// after reloading its extensions, and the client then refetches the lists.

export const useInstallExternalExtension = mutation("EXTENSIONS", "InstallExternalExtension").sends<
    InstallExternalExtensionRequest,
    InstallExternalExtensionReply
>()

export const useInstallExternalExtensionRepository = mutation("EXTENSIONS", "InstallExternalExtensionRepository").sends<
    InstallExternalExtensionRepositoryRequest,
    InstallExternalExtensionRepositoryReply
>()

export const loadMangaProviders = loadRecord("EXTENSIONS", "ListMangaProviderExtensions").returns<Extension[]>()

export const useUninstallExternalExtension = mutation(
    "EXTENSIONS",
    "UninstallExternalExtension",
).sends<UninstallExternalExtensionRequest>({ onSuccess: [success("Extension uninstalled successfully.")] })

export const useSetExternalExtensionDisabled = mutation(
    "EXTENSIONS",
    "SetExternalExtensionDisabled",
).sends<SetExternalExtensionDisabledRequest>({
    onSuccess: [(_, { disabled }) => toast.success(disabled ? "Extension disabled." : "Extension enabled.")],
})

const finishGrant = inOrder(
    success("Plugin permissions granted successfully."),
    withoutWaiting(invalidate("EXTENSIONS", "GetPluginSettings")),
    withoutWaiting(invalidate("EXTENSIONS", "GetAllExtensions")),
)

/**
 * If the server requires a confirmation, it responds with false and sends a code over the socket. The request must then
 * be repeated with this code.
 */
export const useGrantPluginPermissions = mutation("EXTENSIONS", "GrantPluginPermissions").sends<
    GrantPluginPermissionsRequest,
    boolean
>({ onSuccess: [(isGranted, request) => isGranted && finishGrant(isGranted, request)] })

/**
 * Returns the code in a "grant-plugin-permission-check" event, or undefined if the event is about another extension.
 */
export function readPluginPermissionCode(payload: string, extensionId: string): string | undefined {
    const [id, code = ""] = payload.split("$$$")
    return id === extensionId ? code : undefined
}

export const useRunExtensionPlaygroundCode = mutation("EXTENSIONS", "RunExtensionPlaygroundCode").sends<
    RunExtensionPlaygroundCodeRequest,
    ExtensionPlaygroundResult
>()

export const useListDevelopmentModeExtensions = query(
    "EXTENSIONS",
    "ListDevelopmentModeExtensions",
).returnsList<Extension>()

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
