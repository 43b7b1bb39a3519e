/*
 * Lays out the tray: the button with the list of all trays, the debug launcher if there are
 * development extensions, and the icons that are currently shown. An icon is shown if its plugin
 * is pinned in the settings or was requested last. Picking a tray in the list writes the request
 * to an atom, which this component reads to add the icon of an unpinned tray.
 */
import { useAtomValue } from "jotai"
import { Blocks } from "lucide-react"
import { useState } from "react"
import type { PluginSettings } from "@/core/records/extension"
import type { PluginTrayIconData } from "@/core/records/plugin-tray"
import { Badge } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { Popover } from "@/ui/overlays/popover"
import { PluginDebugLauncher, type PluginDebugLauncherProps } from "./debug/plugin-debug-launcher"
import type { PluginTray } from "./plugin-tray-context"
import { PluginTrayIcon } from "./plugin-tray-icon"
import { PluginTrayList } from "./plugin-tray-list"
import { pluginTrayRequestedAtom } from "./plugin-tray-state"
import { useOpenTray } from "./use-open-tray"

/**
 * Higher counts are cut off to fit the small badge: 9 shows as "9", 10 as "9+".
 */
const MAX_COUNTED = 9

/**
 * The debugging props are passed through to PluginDebugLauncher; only the length of its extension
 * list is read here.
 */
export interface PluginTrayLauncherProps extends PluginDebugLauncherProps, Pick<PluginTray, "place" | "width"> {
    trayIcons: PluginTrayIconData[]
    /**
     * While the settings are missing, no tray counts as pinned, so at most the requested one has
     * an icon.
     */
    settings: PluginSettings | null | undefined
}

/**
 * Shows a button that lists all trays, the icons of pinned trays, and the icon of the tray in
 * `pluginTrayRequestedAtom`.
 */
export function PluginTrayLauncher({ place, width, trayIcons, settings, ...debugging }: PluginTrayLauncherProps) {
    useOpenTray()
    // Undefined without a request, which then matches no tray.
    const requestedId = useAtomValue(pluginTrayRequestedAtom)?.extensionId
    const pinnedIds = settings?.pinnedTrayPluginIds ?? []
    const isPinned = ({ extensionId }: PluginTrayIconData) => pinnedIds.includes(extensionId)
    // One filter covers both reasons, so a tray that is pinned and requested still gets a single
    // icon, and the order of `trayIcons` is kept.
    const shownIcons = trayIcons.filter((trayIcon) => isPinned(trayIcon) || trayIcon.extensionId === requestedId)
    // Counts trays, not the sum of their badges: two unpinned trays with the badges 3 and 5 give
    // 2, and a badge of 0 isn't counted. Pinned trays are left out because their icons show their
    // own badges.
    const waitingCount = trayIcons.filter((trayIcon) => !isPinned(trayIcon) && trayIcon.badgeNumber).length

    // In the sidebar, the border is transparent until there is an icon to surround. It takes up
    // its space from the start, so the layout doesn't shift when the first icon appears.
    return (
        <div
            data-plugin-sidebar-tray
            className={cn(
                "flex flex-wrap items-center gap-2",
                place === "sidebar" &&
                    "w-10 flex-col flex-nowrap justify-center rounded-full border border-transparent py-1",
                place === "sidebar" && shownIcons.length > 0 && "border-border",
            )}
        >
            <TrayListButton {...{ place, trayIcons, waitingCount }} />
            {debugging.developmentModeExtensions.length > 0 && <PluginDebugLauncher {...debugging} place={place} />}
            {shownIcons.map((trayIcon) => (
                <PluginTrayIcon
                    key={trayIcon.extensionId}
                    trayIcon={trayIcon}
                    isPinned={isPinned(trayIcon)}
                    place={place}
                    width={width}
                />
            ))}
        </div>
    )
}

interface TrayListButtonProps extends Pick<PluginTrayLauncherProps, "place" | "trayIcons"> {
    /** Number of unpinned trays with a badge. */
    waitingCount: number
}

/**
 * The full number is in the button's label, while the badge beside it may be shortened. The badge
 * ignores the pointer, so a click on it reaches the button below.
 */
function TrayListButton({ place, trayIcons, waitingCount }: TrayListButtonProps) {
    // Held apart from the state of the tray panels, so that picking a tray can close the list
    // while the tray's panel opens.
    const [isOpen, setOpen] = useState(false)
    return (
        <div className="relative">
            <Popover
                open={isOpen}
                onOpenChange={setOpen}
                modal={false}
                trigger={
                    <NamedIconButton
                        label={waitingCount ? `Tray Plugins (${waitingCount})` : "Tray Plugins"}
                        side="right"
                        icon={<Blocks />}
                        intent="gray-basic"
                        size="sm"
                        rounded
                    />
                }
                data-plugin-sidebar-debug-popover
                side={place === "top" ? "bottom" : "right"}
                className="w-[300px] p-2"
            >
                <div data-plugin-sidebar-debug-popover-content className="max-h-[310px] overflow-y-auto">
                    <PluginTrayList trayIcons={trayIcons} onPick={() => setOpen(false)} />
                </div>
            </Popover>
            {waitingCount > 0 && (
                <Badge
                    data-plugin-tray-launcher-badge
                    size="sm"
                    intent="alert-solid"
                    className="pointer-events-none absolute -top-1.5 -right-1.5 min-w-[1.2rem] px-1"
                >
                    {waitingCount > MAX_COUNTED ? `${MAX_COUNTED}+` : waitingCount}
                </Badge>
            )}
        </div>
    )
}
