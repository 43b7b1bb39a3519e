import type { StoredThemeSettings } from "@/core/records/server-status"
import type { Operations } from "../operation"

/** No theme is saved initially, so the client uses the defaults. */
export const themeSettings = (): StoredThemeSettings => ({ id: 0 })

export const themeOperations: Operations<"THEME"> = {
    GetTheme: ({ state }) => state.get(themeSettings),
    UpdateTheme: ({ state }, { theme }: { theme: StoredThemeSettings }) =>
        Object.assign(state.get(themeSettings), theme, { id: 1, updatedAt: new Date().toISOString() }),
}
