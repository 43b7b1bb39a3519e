import { useAtom, useSetAtom } from "jotai"
import { EyeOff, FolderTree, LayoutGrid, ListVideo, PackagePlus, RefreshCw, TriangleAlert, Users } from "lucide-react"
import { useGetAllExtensions } from "@/core/api/extensions"
import { useServerStatus } from "@/core/state/server-status"
import { libraryExplorerOpenAtom } from "@/local-files/library-explorer-state"
import { libraryScannerModalOpenAtom } from "@/local-files/library-scanner-modal-state"
import { unknownMediaManagerOpenAtom, unmatchedFileManagerOpenAtom } from "@/local-files/matching/manager-state"
import { useCovenaStatus } from "@/playback/covena/covena-state"
import { usePlaylistEditorManager } from "@/playback/playlists/use-playlist-editor-manager"
import { BUTTON_STYLES, Button } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { AppLink } from "@/ui/navigation/app-link"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { Tooltip } from "@/ui/overlays/tooltip"
import { libraryViewModeAtom } from "../collection/library-view-mode"
import type { LibraryCollectionViewModel } from "../collection/use-library-collection"
import { HomeSettingsButton } from "../layout-editor/home-settings-button"
import { LibraryToolsMenu } from "./library-tools-menu"
import { useBulkActionCommands } from "./use-bulk-action-commands"

export interface LibraryToolbarProps
    extends Pick<
        LibraryCollectionViewModel,
        "unmatchedLocalFiles" | "unknownGroups" | "hasFailed" | "hasEntries" | "isStreamingOnly" | "isCovenaLibrary"
    > {
    className?: string
}

/** The toolbar at the top of the home screen. */
export function LibraryToolbar({
    unmatchedLocalFiles,
    unknownGroups,
    hasFailed,
    hasEntries,
    isStreamingOnly,
    isCovenaLibrary,
    className,
}: LibraryToolbarProps) {
    const libraryPath = useServerStatus()?.settings?.library?.libraryPath
    const { setModalOpen: openPlaylists } = usePlaylistEditorManager()
    useBulkActionCommands()

    const handlesFiles = !isCovenaLibrary && !!libraryPath
    const hasDetailedView = hasEntries && !isStreamingOnly && !isCovenaLibrary
    return (
        <div
            data-home-toolbar-container
            className={cn("relative z-5 flex flex-wrap items-center justify-end gap-2 px-gutter", className)}
        >
            <div data-home-toolbar-spacer className="grow" />
            {isCovenaLibrary && <CovenaMark />}
            <MissingExtensionsLink />
            {hasDetailedView && <ViewSwitch />}
            {hasDetailedView && libraryPath && <ExplorerButton hasUnmatched={unmatchedLocalFiles.length > 0} />}
            {hasEntries && (
                <NamedIconButton
                    data-home-toolbar-playlists-button
                    label="Playlists"
                    intent="gray-subtle"
                    icon={<ListVideo />}
                    className="on-picture"
                    onClick={() => openPlaylists(true)}
                />
            )}
            {/* If the library failed to load, don't offer a first scan, because the library may not be empty. */}
            {handlesFiles && <ScanButton isFirst={!hasEntries && !hasFailed} />}
            {!isCovenaLibrary && (
                <ResolveButtons unmatchedCount={unmatchedLocalFiles.length} hiddenCount={unknownGroups.length} />
            )}
            <HomeSettingsButton />
            {/* Also shown for an empty library, because the ignored files and scan summaries can explain why nothing was matched. */}
            {handlesFiles && !(hasEntries && isStreamingOnly) && (
                <LibraryToolsMenu libraryPath={libraryPath} hasEntries={hasEntries} />
            )}
        </div>
    )
}

function CovenaMark() {
    const name = `${useCovenaStatus()?.hostConnectionStatus?.username ?? ""}'s Library`
    return (
        <Tooltip
            trigger={
                <span role="img" aria-label={name} className="flex size-9 items-center justify-center text-brand">
                    <Users className="size-5" />
                </span>
            }
        >
            {name}
        </Tooltip>
    )
}

const NOTICE_CLASS = "on-picture tabular-nums motion-safe:animate-bounce repeat-3"

function MissingExtensionsLink() {
    const { data: extensions } = useGetAllExtensions(false)
    const torrentProvider = useServerStatus()?.settings?.library?.torrentProvider
    const hasProvider = extensions?.extensions?.some((extension) => extension?.type === "anime-torrent-provider")
    if (extensions === undefined || hasProvider || torrentProvider === "none") return null
    return (
        <Tooltip
            trigger={
                <AppLink
                    href="/extensions?tab=marketplace&type=anime-torrent-provider"
                    className="rounded-lg focus-ring max-lg:order-last"
                >
                    <span
                        data-home-toolbar-missing-extensions-button
                        className={cn(BUTTON_STYLES.root({ intent: "warning-subtle" }), NOTICE_CLASS, "gap-2")}
                    >
                        <PackagePlus className="size-4" />
                        Add missing extensions
                    </span>
                </AppLink>
            }
        >
            No torrent providers installed.
        </Tooltip>
    )
}

function ViewSwitch() {
    const [viewMode, setViewMode] = useAtom(libraryViewModeAtom)
    const isDetailed = viewMode === "detailed"
    return (
        <NamedIconButton
            data-home-toolbar-switch-view-button
            label={isDetailed ? "Home" : "Local Anime Library"}
            intent={isDetailed ? "white" : "gray-subtle"}
            icon={<LayoutGrid />}
            className="on-picture"
            onClick={() => setViewMode(isDetailed ? "base" : "detailed")}
        />
    )
}

function ExplorerButton({ hasUnmatched }: { hasUnmatched: boolean }) {
    const openExplorer = useSetAtom(libraryExplorerOpenAtom)
    return (
        <NamedIconButton
            data-home-toolbar-switch-view-button
            label="Library Explorer"
            intent="gray-subtle"
            icon={<FolderTree className={cn(hasUnmatched && "motion-safe:animate-notice")} />}
            className="on-picture"
            onClick={() => openExplorer(true)}
        />
    )
}

function ScanButton({ isFirst }: { isFirst: boolean }) {
    const openScanner = useSetAtom(libraryScannerModalOpenAtom)
    return (
        <Tooltip
            trigger={
                <Button
                    data-home-toolbar-scan-button
                    aria-label={isFirst ? "Scan" : "Refresh"}
                    intent={isFirst ? "primary" : "gray-subtle"}
                    leftIcon={<RefreshCw />}
                    hideTextOnSmallScreen
                    className={cn("max-md:px-2.5", !isFirst && "on-picture")}
                    onClick={() => openScanner(true)}
                >
                    {isFirst ? "Scan" : "Refresh"}
                </Button>
            }
        >
            {isFirst ? "Scan Anime Library" : "Refresh Anime Library"}
        </Tooltip>
    )
}

/** In narrow windows, these buttons have their own row, with padding for their bounce animation. */
function ResolveButtons({ unmatchedCount, hiddenCount }: { unmatchedCount: number; hiddenCount: number }) {
    if (unmatchedCount + hiddenCount === 0) return null
    return (
        <div className="order-last flex basis-full flex-wrap justify-end gap-2 pt-2 lg:contents">
            {unmatchedCount > 0 && <ResolveUnmatchedButton count={unmatchedCount} />}
            {hiddenCount > 0 && <ResolveHiddenButton count={hiddenCount} />}
        </div>
    )
}

function ResolveUnmatchedButton({ count }: { count: number }) {
    const openManager = useSetAtom(unmatchedFileManagerOpenAtom)
    return (
        <Button
            data-home-toolbar-unmatched-button
            intent="alert-subtle"
            leftIcon={<TriangleAlert />}
            className={NOTICE_CLASS}
            onClick={() => openManager(true)}
        >
            Resolve unmatched ({count})
        </Button>
    )
}

function ResolveHiddenButton({ count }: { count: number }) {
    const openManager = useSetAtom(unknownMediaManagerOpenAtom)
    return (
        <Button
            data-home-toolbar-unknown-button
            intent="warning-subtle"
            leftIcon={<EyeOff />}
            className={NOTICE_CLASS}
            onClick={() => openManager(true)}
        >
            Resolve hidden media ({count})
        </Button>
    )
}
