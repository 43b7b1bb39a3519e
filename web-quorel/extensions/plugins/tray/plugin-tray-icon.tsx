import { useAtom } from "jotai"
import { type ComponentProps, useId, useRef } from "react"
import { MOBILE_BELOW_WIDTH } from "@/core/browser/window-width"
import { cn } from "@/ui/foundation/class-names"
import { useHasBeen } from "@/ui/foundation/use-has-been"
import { immediateSlot } from "@/ui/layout/place"
import { enterPanel, Popover } from "@/ui/overlays/popover"
import { Tooltip } from "@/ui/overlays/tooltip"
import { usePluginTrayClickedEvent } from "../events/tray-events"
import { noteTrayClick } from "../screen/tray-clicks"
import { getPanelWidth } from "./panel-width"
import { PluginTrayContent } from "./plugin-tray-content"
import type { PluginTray } from "./plugin-tray-context"
import { PluginTrayBadge, PluginTrayPicture } from "./plugin-tray-picture"
import type { PluginTraySheetProps } from "./plugin-tray-sheet"
import { pluginTrayActiveIdAtom } from "./plugin-tray-state"

const PluginTraySheet = immediateSlot<PluginTraySheetProps>(() =>
    import("./plugin-tray-sheet").then((module) => module.PluginTraySheet),
)

/** Removes the trigger's button attributes from the wrapper, because the button inside has them. */
const NO_BUTTON_ATTRIBUTES = { type: undefined, "aria-haspopup": undefined, "aria-expanded": undefined }

/** A plugin's button in the tray and, if the plugin has one, the panel that it opens. */
export function PluginTrayIcon(tray: PluginTray) {
    const { extensionId, withContent, isDrawer } = tray.trayIcon
    const Icon = !withContent ? TrayButton : isDrawer ? SheetIcon : PopoverIcon
    return (
        // This also receives clicks in the panel and its menus, because React events propagate through the component
        // tree.
        <div className="contents" onClickCapture={(event) => noteTrayClick(event, extensionId)}>
            <Icon {...tray} />
        </div>
    )
}

function PopoverIcon(tray: PluginTray) {
    const { trayIcon, place, width = 0 } = tray
    const { isOpen, setOpen } = useTrayPanel(trayIcon.extensionId)
    const isNarrow = width > 0 && width < MOBILE_BELOW_WIDTH
    const holder = useRef<HTMLDivElement>(null)
    return (
        <Popover
            open={isOpen}
            onOpenChange={setOpen}
            modal={false}
            trigger={
                <div ref={holder} data-plugin-tray-icon-trigger={trayIcon.extensionId}>
                    <TrayButton {...tray} aria-haspopup="dialog" aria-expanded={isOpen} />
                </div>
            }
            triggerProps={NO_BUTTON_ATTRIBUTES}
            data-plugin-tray-popover-content={trayIcon.extensionId}
            aria-label={trayIcon.extensionName || "Plugin"}
            side={place === "sidebar" ? "right" : "bottom"}
            sideOffset={10}
            // Keep the panel open when it loses the focus: if the user has opened it from the tray list, the focus
            // moves back to the list's button when the list closes.
            onFocusOutside={(event) => event.preventDefault()}
            onEscapeKeyDown={() => focusTray(holder.current, tray.isPinned)}
            className={cn("p-0", isNarrow && "ml-2.5 max-w-[calc(var(--radix-popper-available-width)-0.625rem)]")}
            style={{
                width: getPanelWidth(trayIcon.width, width),
                minHeight: trayIcon.minHeight || "auto",
            }}
        >
            <PluginTrayContent {...tray} open={isOpen} />
        </Popover>
    )
}

/**
 * Focuses the plugin's icon. If the icon isn't pinned, it disappears with the panel, so the button of the tray list
 * gets the focus instead.
 */
function focusTray(icon: HTMLElement | null, isPinned: boolean): void {
    const place = isPinned ? icon : icon?.closest("[data-plugin-sidebar-tray]")
    place?.querySelector("button")?.focus({ preventScroll: true })
}

function SheetIcon(tray: PluginTray) {
    const { extensionId } = tray.trayIcon
    const { isOpen, setOpen } = useTrayPanel(extensionId)
    const sheetId = useId()
    const holder = useRef<HTMLDivElement>(null)
    const changeOpen = (isWanted: boolean) => {
        const isFocusInside = document.getElementById(sheetId)?.contains(document.activeElement)
        if (!isWanted && isFocusInside) focusTray(holder.current, tray.isPinned)
        setOpen(isWanted)
    }
    return (
        <>
            {/* biome-ignore lint/a11y/noStaticElementInteractions: keyboard users can use the button inside */}
            <div
                ref={holder}
                data-plugin-tray-icon-trigger={extensionId}
                data-plugin-tray-icon-trigger-drawer
                aria-controls={isOpen ? sheetId : undefined}
                onKeyDown={enterPanel}
                onClick={() => setOpen(true)}
            >
                <TrayButton {...tray} aria-haspopup="dialog" aria-expanded={isOpen} />
            </div>
            {useHasBeen(isOpen) && <PluginTraySheet {...tray} id={sheetId} open={isOpen} setOpen={changeOpen} />}
        </>
    )
}

/** Returns whether the plugin's panel is open, and a setter. Only one panel can be open at a time. */
function useTrayPanel(extensionId: string) {
    const [openId, setOpenId] = useAtom(pluginTrayActiveIdAtom)
    return {
        isOpen: openId === extensionId,
        setOpen: (isOpen: boolean) =>
            setOpenId((id) => {
                if (isOpen) return extensionId
                return id === extensionId ? null : id
            }),
    }
}

type TrayButtonProps = PluginTray & Pick<ComponentProps<"button">, "aria-haspopup" | "aria-expanded">

function TrayButton({ trayIcon, place, isPinned: _isPinned, width: _width, ...aria }: TrayButtonProps) {
    const { sendTrayClickedEvent } = usePluginTrayClickedEvent()
    const { extensionId, extensionName, withContent } = trayIcon
    const button = (
        <button
            type="button"
            data-plugin-tray-icon
            data-plugin-tray-icon-tooltip-trigger
            aria-label={extensionName || "Plugin"}
            {...aria}
            onClick={() => sendTrayClickedEvent({}, extensionId)}
            className="relative block size-8 cursor-pointer rounded-full text-muted-highlight transition-colors duration-150 focus-ring hover:bg-subtle-highlight hover:text-foreground aria-expanded:bg-subtle-highlight"
        >
            <span data-plugin-tray-icon-inner-container className="absolute inset-0">
                <PluginTrayPicture {...trayIcon} />
            </span>
            <PluginTrayBadge trayIcon={trayIcon} data-plugin-tray-icon-badge className="absolute -top-1.5 -right-1.5" />
        </button>
    )
    if (!extensionName) return button
    return (
        <Tooltip
            trigger={button}
            data-plugin-tray-icon-tooltip
            side={withContent && place === "top" ? "bottom" : "right"}
            sideOffset={6}
        >
            {extensionName}
        </Tooltip>
    )
}
