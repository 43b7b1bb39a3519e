import { isStrayPress } from "@/ui/foundation/stray-clicks"

const WINDOW_PARTS =
    "[data-sonner-toaster], [data-announcement-banners], [data-desktop-title-bar], [data-issue-recorder]"

/**
 * Keeps a panel open when the user clicks a toast, an announcement, the issue recorder or the window's title bar, or has
 * opened the panel with a double click.
 */
export function keepPanelOpen(event: CustomEvent<{ originalEvent: PointerEvent }>): void {
    const isOnWindowPart = (event.target as Element).closest(WINDOW_PARTS)
    if (isOnWindowPart || isStrayPress(event.detail.originalEvent)) event.preventDefault()
}
