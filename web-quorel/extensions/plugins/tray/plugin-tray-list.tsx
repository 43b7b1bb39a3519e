/*
 * Renders a row for each tray, with a button that requests the tray and one that pins or unpins
 * it. A request goes through pluginTrayRequestedAtom, which lets PluginTrayLauncher show the icon
 * even if the tray isn't pinned. Pinning goes through a mutation on the plugin settings, and the
 * pinned state shown here is read back from those settings.
 */
import { useSetAtom } from "jotai"
import { Pin, PinOff } from "lucide-react"
import { useGetPluginSettings, useSetPluginSettingsPinnedTrays } from "@/core/api/extensions"
import type { PluginTrayIconData } from "@/core/records/plugin-tray"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { noteTrayClick } from "../screen/tray-clicks"
import { PluginTrayBadge, PluginTrayPicture } from "./plugin-tray-picture"
import { pluginTrayRequestedAtom } from "./plugin-tray-state"

interface PluginTrayListProps {
    /**
     * Needs one entry per extension, because the extension id is the key of the row.
     */
    trayIcons: PluginTrayIconData[]
    /**
     * Called after a tray has been requested, but not after pinning, so the user can pin several
     * trays in a row.
     */
    onPick: () => void
}

/** Lists all trays, so that the user can open and pin them. */
export function PluginTrayList({ trayIcons, onPick }: PluginTrayListProps) {
    // Only the setter is needed here, so this component doesn't render again when the request
    // changes.
    const request = useSetAtom(pluginTrayRequestedAtom)
    const { data: settings } = useGetPluginSettings()
    // There is one pending state for the list, so all pin buttons are disabled while a change is
    // being saved. This keeps a second click from sending another change before the first is done.
    const { mutate: changePin, isPending } = useSetPluginSettingsPinnedTrays()

    if (trayIcons.length === 0) return <p className="py-6 text-center text-muted text-sm">No tray plugins</p>
    return trayIcons.map((trayIcon) => {
        const { extensionId, extensionName } = trayIcon
        // Undefined while the settings are loading. The pin button is hidden until then, because
        // its label and the value it sends would rest on an unknown state.
        const isPinned = settings?.pinnedTrayPluginIds?.includes(extensionId)
        return (
            <div key={extensionId} className="flex items-center gap-1">
                <button
                    type="button"
                    className="flex min-w-0 flex-1 cursor-pointer items-center gap-2 rounded-lg p-1.5 text-left text-sm focus-ring hover:bg-subtle"
                    onClick={(event) => {
                        // The click is noted for the plugin here, because this button lies outside
                        // the PluginTrayIcon wrapper that notes clicks on the icon and in its
                        // panel.
                        noteTrayClick(event, extensionId)
                        // A new object counts as a new request, even if the same tray was requested last.
                        request({ ...trayIcon })
                        // Closes the list in TrayListButton once the request is set.
                        onPick()
                    }}
                >
                    <span className="relative size-8 shrink-0 text-muted-highlight">
                        <PluginTrayPicture {...trayIcon} />
                    </span>
                    <span className="min-w-0 flex-1 truncate">{extensionName || extensionId}</span>
                    <PluginTrayBadge trayIcon={trayIcon} data-plugin-tray-list-badge />
                </button>
                {settings !== undefined && (
                    <NamedIconButton
                        label={isPinned ? "Unpin" : "Pin"}
                        icon={isPinned ? <PinOff /> : <Pin />}
                        intent={isPinned ? "primary-basic" : "gray-basic"}
                        size="sm"
                        rounded
                        disabled={isPending}
                        onClick={() => changePin({ extensionId, isPinned: !isPinned })}
                    />
                )}
            </div>
        )
    })
}
