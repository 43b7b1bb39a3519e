const WINDOW_PARTS =
    "[data-sonner-toaster], [data-announcement-banners], [data-desktop-title-bar], [data-issue-recorder]"

/** Keeps a panel open when the user clicks a toast, an announcement, the issue recorder or the window's title bar. */
export function keepOpenForWindowParts(event: Event): void {
    if ((event.target as Element).closest(WINDOW_PARTS)) event.preventDefault()
}
