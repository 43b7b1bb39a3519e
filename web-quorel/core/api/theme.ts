import type { StoredThemeSettings } from "../records/server-status"
import type { ThemeSettings } from "../records/theme-settings"
import { API_ENDPOINTS } from "./endpoints"
import { mutation } from "./hook-factories"
import { useOperationMutation } from "./operation-mutation"
import { invalidate, success } from "./success-steps"

export interface UpdateThemeRequest {
    /** The whole record. */
    theme: ThemeSettings & { id: number }
}

export const useUpdateTheme = mutation("THEME", "UpdateTheme").sends<UpdateThemeRequest>({
    onSuccess: [invalidate("STATUS", "GetStatus"), success("UI settings saved")],
})

/** With the server's settings, whose save tells the user. */
export function useSaveThemeWithSettings() {
    return useOperationMutation<unknown, UpdateThemeRequest>(API_ENDPOINTS.THEME.UpdateTheme, {
        about: ["settings-page"],
        onSuccess: [invalidate("STATUS", "GetStatus")],
    })
}

/** Saves the settings under the id of the record that the server has, so that they replace it. */
export function buildThemeUpdate(
    stored: StoredThemeSettings | null | undefined,
    settings: ThemeSettings,
): UpdateThemeRequest {
    return { theme: { ...settings, id: stored?.id ?? 0 } }
}
