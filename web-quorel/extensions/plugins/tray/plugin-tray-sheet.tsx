import { useIsMobile } from "@/core/browser/window-width"
import { CloseButton } from "@/ui/feedback/button"
import { BottomSheet, BottomSheetContent } from "@/ui/overlays/bottom-sheet"
import { getPanelWidth } from "./panel-width"
import { PluginTrayContent } from "./plugin-tray-content"
import type { PluginTray } from "./plugin-tray-context"

export type PluginTraySheetProps = PluginTray & { id: string; open: boolean; setOpen: (isOpen: boolean) => void }

export function PluginTraySheet({ id, open, setOpen, ...tray }: PluginTraySheetProps) {
    const { extensionName, width } = tray.trayIcon
    const { isMobile } = useIsMobile()
    return (
        <BottomSheet open={open} onOpenChange={setOpen} modal={false} shouldScaleBackground={false}>
            <BottomSheetContent
                id={id}
                fallbackName={extensionName || "Plugin"}
                onOpenAutoFocus={(event) => event.preventDefault()}
                className="mx-auto min-h-[120px] surface-float max-w-full"
                style={{ width: isMobile ? "100vw" : getPanelWidth(width) }}
            >
                <div className="absolute inset-x-4 bottom-full mb-2 flex items-center justify-between gap-4">
                    <span
                        data-plugin-tray-vaul-title
                        className="truncate surface-float rounded-full px-3 py-1 font-semibold text-sm"
                    >
                        {extensionName || "Plugin"}
                    </span>
                    <CloseButton
                        data-plugin-tray-vaul-close-button
                        className="surface-float"
                        onClick={() => setOpen(false)}
                    />
                </div>
                <PluginTrayContent {...tray} open={open} />
            </BottomSheetContent>
        </BottomSheet>
    )
}
