import { useMutation } from "@tanstack/react-query"
import { loadPluginSettings, useSetPluginSettingsPinnedTrays } from "@/core/api/extensions"

interface TrayPin {
    extensionId: string
    isPinned: boolean
}

/** Changes one tray's pin among all that the server has by then. */
export function useTrayPin() {
    const { mutateAsync: save } = useSetPluginSettingsPinnedTrays()
    return useMutation({
        mutationFn: async ({ extensionId, isPinned }: TrayPin) => {
            const pinnedIds = (await loadPluginSettings())?.pinnedTrayPluginIds ?? []
            const others = pinnedIds.filter((id) => id !== extensionId)
            await save({ pinnedTrayPluginIds: isPinned ? [...others, extensionId] : others })
        },
    })
}
