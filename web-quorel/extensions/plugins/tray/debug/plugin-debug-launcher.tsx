/*
 * Renders a bug button whose popover has one row per development extension, each with a button for
 * its logs and one for reloading it. The only state held here is whether the popover is open; the
 * extensions, line counts and actions come in as props. A click passes the row's extension id to
 * one of the two callbacks, and the outcome shows up when the parent renders again with new props.
 */
import { Bug, RefreshCw, ScrollText } from "lucide-react"
import { useState } from "react"
import type { Extension, ReloadExternalExtensionRequest } from "@/core/records/extension"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { Popover } from "@/ui/overlays/popover"
import { idOrder } from "../../plugin-items"
import type { PluginTray } from "../plugin-tray-context"

/**
 * The place only decides where the popover opens: below the button for "top", otherwise to its
 * right.
 */
export interface PluginDebugLauncherProps extends Pick<PluginTray, "place"> {
    /**
     * PluginTrayLauncher renders this component only when the list isn't empty, so there is no
     * text for an empty list here.
     */
    developmentModeExtensions: Extension[]
    /** Number of stored log lines by extension id. */
    debugCounts: ReadonlyMap<string, number>
    /**
     * A single flag for all rows: while one extension reloads, the reload button of every row
     * shows the loading state.
     */
    isReloadingExtension: boolean
    openDebugWindow: (extensionId: string) => void
    reloadExternalExtension: (request: ReloadExternalExtensionRequest) => void
}

/** Lets developers reload an extension or open its debug logs. */
export function PluginDebugLauncher({
    place,
    developmentModeExtensions,
    debugCounts,
    isReloadingExtension,
    openDebugWindow,
    reloadExternalExtension,
}: PluginDebugLauncherProps) {
    // The popover is controlled, so that the log button can close it as well as the user.
    const [isOpen, setOpen] = useState(false)
    // Extensions without an id get no row, because flatMap flattens the empty array to nothing:
    // the ids "b", undefined and "a" leave "b" and "a". The sort works in place, but on the new
    // array from flatMap, so the prop keeps its order.
    const ids = developmentModeExtensions.flatMap(({ id }) => id ?? []).sort(idOrder.compare)
    // A missing count and a count of 0 look the same: the log button stays gray until the
    // extension has at least one stored line.
    return (
        <Popover
            open={isOpen}
            onOpenChange={setOpen}
            modal={false}
            trigger={
                <NamedIconButton label="Debug" side="right" icon={<Bug />} intent="warning-basic" size="sm" rounded />
            }
            data-plugin-sidebar-debug-popover
            side={place === "top" ? "bottom" : "right"}
        >
            <div data-plugin-sidebar-debug-popover-content className="flex flex-col gap-3">
                <div>
                    <p className="font-bold">Debug</p>
                    <p className="text-muted text-sm">These extensions are loaded in development mode.</p>
                </div>
                {ids.map((id) => (
                    <div key={id} className="flex items-center gap-1">
                        <span className="min-w-0 flex-1 truncate text-sm">{id}</span>
                        <NamedIconButton
                            label="Debug logs"
                            icon={<ScrollText />}
                            intent={debugCounts.get(id) ? "primary-basic" : "gray-basic"}
                            size="sm"
                            rounded
                            onClick={() => {
                                // The button also works without stored lines, so a console can be
                                // opened before the extension logs anything.
                                openDebugWindow(id)
                                // Close the popover, because the console would cover it.
                                setOpen(false)
                            }}
                        />
                        <NamedIconButton
                            label="Reload"
                            icon={<RefreshCw />}
                            intent="warning-basic"
                            size="sm"
                            rounded
                            loading={isReloadingExtension}
                            onClick={() => reloadExternalExtension({ id })}
                        />
                    </div>
                ))}
            </div>
        </Popover>
    )
}
