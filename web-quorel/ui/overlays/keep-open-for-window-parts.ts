const WINDOW_PARTS =
    "[data-sonner-toaster], [data-announcement-banners], [data-desktop-title-bar], [data-issue-recorder]"

/** Toasts, banners and the window's own buttons lie above every layer: using them is no wish to close it. */
export function keepOpenForWindowParts(event: Event): void {
    if ((event.target as Element).closest(WINDOW_PARTS)) event.preventDefault()
}
