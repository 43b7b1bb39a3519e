import { createElement } from "react"
import type { HomeItem } from "@/core/records/home-item"
import type { UnknownGroup, UnmatchedGroup } from "@/core/records/library-collection"
import type { LocalFile } from "@/core/records/local-file"
import { DiscoverHeaderSkeleton } from "@/discover/header/discover-header-frame"
import type { DiscoverPageHeaderProps } from "@/discover/header/discover-page-header"
import { unknownMediaManagerOpenAtom, unmatchedFileManagerOpenAtom } from "@/local-files/matching/manager-state"
import { dialogSlot, place } from "@/ui/layout/place"
import { LibraryListsSkeleton } from "./collection/library-lists-skeleton"
import type { LibraryCollectionViewModel } from "./collection/use-library-collection"
import { ignoredFilesModalOpenAtom } from "./detailed-view/ignored-files-modal-state"
import { homeSettingsModalOpenAtom } from "./home/home-settings-modal-state"
import { UpcomingEpisodesPlaceholder } from "./home/upcoming-episodes-placeholder"
import { libraryBulkActionsModalOpenAtom } from "./toolbar/library-bulk-actions-modal-state"
import type { LibraryToolsProps } from "./toolbar/library-tools"
import { libraryToolsOpenAtom } from "./toolbar/library-tools-state"

// Headers at the top of the home screen.

export const DiscoverPageHeader = place<DiscoverPageHeaderProps>(
    () => import("@/discover/header/discover-page-header").then((module) => module.DiscoverPageHeader),
    createElement(DiscoverHeaderSkeleton),
)
/** Loads the manga collection itself, because the home screen doesn't. */
export const MangaLibraryHeader = place(() =>
    import("@/manga/library/home-manga-library-header").then((module) => module.HomeMangaLibraryHeader),
)

// Items of the home screen.

/** Placeholder with the height of a cover carousel and its heading, so that the layout doesn't shift. */
const CAROUSEL_SPACE = createElement("div", { className: "h-104.5 md:h-118.25" })
export const HomeAnimeCarousel = place<{ item: HomeItem }>(
    () => import("./home/home-media-carousel").then((module) => module.HomeAnimeCarousel),
    CAROUSEL_SPACE,
)
export const HomeMangaCarousel = place<{ item: HomeItem }>(
    () => import("./home/home-media-carousel").then((module) => module.HomeMangaCarousel),
    CAROUSEL_SPACE,
)
export const UpcomingEpisodes = place(
    () => import("./home/upcoming-episodes").then((module) => module.UpcomingEpisodes),
    createElement(UpcomingEpisodesPlaceholder),
)
export const HomeMyLists = place<{ item: HomeItem }>(
    () => import("./home/home-my-lists").then((module) => module.HomeMyLists),
    createElement(LibraryListsSkeleton),
)
export const HomeMangaLibrary = place<{ item: HomeItem; index: number }>(
    () => import("@/manga/library/home-manga-library").then((module) => module.HomeMangaLibrary),
    createElement(LibraryListsSkeleton),
)
export const HomeLocalAnimeLibrary = place<{ item: HomeItem; libraryCollectionProps: LibraryCollectionViewModel }>(
    () => import("./detailed-view/home-local-anime-library").then((module) => module.HomeLocalAnimeLibrary),
    createElement(LibraryListsSkeleton),
)
export const HomeScheduleCalendar = place<{ item: HomeItem }>(
    () => import("./home/home-schedule-calendar").then((module) => module.HomeScheduleCalendar),
    createElement("div", { className: "lg:h-243.5" }),
)
export const DiscoverAiredRecently = place(
    () => import("@/discover/sections/discover-aired-recently").then((module) => module.DiscoverAiredRecently),
    CAROUSEL_SPACE,
)
export const DiscoverMissedSequels = place<{ title?: string }>(() =>
    import("@/discover/sections/discover-missed-sequels").then((module) => module.DiscoverMissedSequels),
)
/** Shown if the home screen is otherwise empty. */
export const DiscoverTrendingCarousel = place(
    () => import("@/discover/sections/anime-carousels").then((module) => module.DiscoverTrendingCarousel),
    CAROUSEL_SPACE,
)

export const DetailedLibraryView = place<
    Pick<LibraryCollectionViewModel, "isLoading" | "hasEntries" | "isCovenaLibrary">
>(
    () => import("./detailed-view/detailed-library-view").then((module) => module.DetailedLibraryView),
    createElement(LibraryListsSkeleton),
)

// The library's tools menu, and the dialogs that the toolbar opens.

export const LibraryTools = dialogSlot<LibraryToolsProps>(
    libraryToolsOpenAtom,
    () => import("./toolbar/library-tools").then((module) => module.LibraryTools),
    /** Placeholder with the height of the menu's items. */
    createElement("div", { className: "h-45" }),
)

export const HomeSettingsModal = dialogSlot(homeSettingsModalOpenAtom, () =>
    import("./layout-editor/home-settings-modal").then((module) => module.HomeSettingsModal),
)
export const UnmatchedFileManager = dialogSlot<{ unmatchedGroups: UnmatchedGroup[] }>(
    unmatchedFileManagerOpenAtom,
    () => import("@/local-files/matching/unmatched-file-manager").then((module) => module.UnmatchedFileManager),
)
export const UnknownMediaManager = dialogSlot<{ unknownGroups: UnknownGroup[] }>(unknownMediaManagerOpenAtom, () =>
    import("@/local-files/matching/unknown-media-manager").then((module) => module.UnknownMediaManager),
)
export const IgnoredFilesModal = dialogSlot<{ files: LocalFile[] }>(ignoredFilesModalOpenAtom, () =>
    import("./detailed-view/ignored-files-modal").then((module) => module.IgnoredFilesModal),
)
export const LibraryBulkActionsModal = dialogSlot(libraryBulkActionsModalOpenAtom, () =>
    import("./toolbar/library-bulk-actions-modal").then((module) => module.LibraryBulkActionsModal),
)
