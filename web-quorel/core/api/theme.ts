import type { StoredThemeSettings } from "../records/server-status"
import type { ThemeSettings } from "../records/theme-settings"
import { appStore } from "../state/app-store"
import { serverStatusAtom } from "../state/server-status"
import { readThemeSettings } from "../state/theme-settings"
import { API_ENDPOINTS } from "./endpoints"
import { mutation } from "./hook-factories"
import { useOperationMutation } from "./operation-mutation"
import { invalidate, success } from "./success-steps"

export interface UpdateThemeRequest {
    /** The whole record. */
    theme: ThemeSettings & { id: number }
}

export const useUpdateTheme = mutation("THEME", "UpdateTheme").sends<UpdateThemeRequest>({
    onSuccess: [showTheme, invalidate("STATUS", "GetStatus"), success("UI settings saved")],
})

/** With the server's settings, whose save tells the user. */
export function useSaveThemeWithSettings() {
    return useOperationMutation<unknown, UpdateThemeRequest>(API_ENDPOINTS.THEME.UpdateTheme, {
        about: ["settings-page"],
        onSuccess: [showTheme, invalidate("STATUS", "GetStatus")],
    })
}

/** Shows what the server has taken, before its status is asked for. */
function showTheme(_: unknown, { theme: themeSettings }: UpdateThemeRequest): void {
    appStore.set(serverStatusAtom, (status) => ({ ...status, themeSettings }))
}

/** Lays the changes over the record that the server has, and replaces it by its id. */
export function buildThemeUpdate(
    stored: StoredThemeSettings | null | undefined,
    changes: Partial<ThemeSettings>,
): UpdateThemeRequest {
    return { theme: { ...readThemeSettings(stored), ...changes, id: stored?.id ?? 0 } }
}
