import type { ThemeSettings } from "@/core/records/theme-settings"

interface Tweak {
    name: keyof ThemeSettings
    label: string
    help?: string
}

export const TWEAKS = [
    { name: "disableLibraryScreenGenreSelector", label: "Remove genre selector" },
    {
        name: "enableBlurringEffects",
        label: "Enable blurring effects",
        help: "May impact performance on some devices.",
    },
    {
        name: "enableMediaPageBlurredBackground",
        label: "Media screen blurred background",
        help: "Can cause performance issues.",
    },
    { name: "showAnimeUnwatchedCount", label: "Anime card unwatched count" },
    { name: "showMangaUnreadCount", label: "Manga card unread count" },
    { name: "enableMediaCardBlurredBackground", label: "Media card glassy background" },
    { name: "useLegacyEpisodeCard", label: "Episode cards: Legacy layout" },
    { name: "hideEpisodeCardDescription", label: "Episode items: Hide summary" },
    { name: "hideDownloadedEpisodeCardFilename", label: "Episode items: Hide filename" },
    { name: "disableCarouselAutoScroll", label: "Disable carousel auto-scroll" },
    { name: "smallerEpisodeCarouselSize", label: "Smaller carousel episode cards" },
    {
        name: "expandSidebarOnHover",
        label: "Expand sidebar on hover",
        help: "Causes visual glitches with plugin tray.",
    },
    { name: "disableSidebarTransparency", label: "Disable sidebar transparency" },
    { name: "hideTopNavbar", label: "Hide top navbar (web interface)", help: "Switches to sidebar-only mode." },
] as const satisfies Tweak[]
