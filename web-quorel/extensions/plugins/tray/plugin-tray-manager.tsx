import { useAtomValue } from "jotai"
import { useGetPluginSettings } from "@/core/api/extensions"
import { useFeatureFlags } from "@/core/api/feature-flags"
import { MOBILE_BELOW_WIDTH, useWindowWidth } from "@/core/browser/window-width"
import { immediateSlot } from "@/ui/layout/place"
import type { PluginDebugConsoleProps } from "./debug/plugin-debug-console"
import { usePluginDebugging } from "./debug/use-plugin-debugging"
import { NarrowTrayPopover } from "./narrow-tray-popover"
import type { PluginTray } from "./plugin-tray-context"
import { PluginTrayLauncher } from "./plugin-tray-launcher"
import { pluginTrayIconsAtom } from "./plugin-tray-state"
import { useNarrowTray } from "./use-narrow-tray"

const PluginDebugConsole = immediateSlot<PluginDebugConsoleProps>(() =>
    import("./debug/plugin-debug-console").then((module) => module.PluginDebugConsole),
)

/** Shows the plugins' trays in the sidebar or, if the window is narrow, in the top bar. */
export function PluginTrayManager({ place }: Pick<PluginTray, "place">) {
    const width = useWindowWidth()
    const isNarrow = width < MOBILE_BELOW_WIDTH
    const { isFeatureDisabled } = useFeatureFlags()
    const { data: settings } = useGetPluginSettings()
    const trayIcons = useAtomValue(pluginTrayIconsAtom)
    const narrowTray = useNarrowTray(place === "top" && isNarrow, settings)
    const { debugLogs, openDebugConsoles, clearDebugLog, closeDebugConsole, ...debugging } = usePluginDebugging()

    if (isFeatureDisabled("PluginTray")) return null
    const launcher = <PluginTrayLauncher {...debugging} {...{ place, width, settings, trayIcons }} />
    return (
        <>
            {place === "sidebar" && !isNarrow && <div className="flex justify-center lg:w-12">{launcher}</div>}
            {place === "top" && isNarrow && (
                <NarrowTrayPopover {...narrowTray} width={width}>
                    {launcher}
                </NarrowTrayPopover>
            )}
            {openDebugConsoles.map((extensionId, index) => (
                <PluginDebugConsole
                    key={extensionId}
                    extensionId={extensionId}
                    extensionName={debugging.developmentModeExtensions.find(({ id }) => id === extensionId)?.name}
                    logs={debugLogs.get(extensionId) ?? []}
                    index={index}
                    onClear={() => clearDebugLog(extensionId)}
                    onClose={() => closeDebugConsole(extensionId)}
                />
            ))}
        </>
    )
}
