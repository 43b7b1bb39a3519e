import { useSetAtom } from "jotai"
import { FileX, FolderOpen, ListChecks, ScrollText, Search } from "lucide-react"
import { useOpenInExplorer } from "@/core/api/explorer"
import { PluginAnimeLibraryDropdownItems } from "@/extensions/places"
import { cn } from "@/ui/foundation/class-names"
import { AppLink } from "@/ui/navigation/app-link"
import { DropdownMenuItem } from "@/ui/overlays/dropdown-menu"
import { ignoredFilesModalOpenAtom } from "../detailed-view/ignored-files-modal-state"
import { libraryBulkActionsModalOpenAtom } from "./library-bulk-actions-modal-state"

export interface LibraryToolsProps {
    libraryPath: string
    hasEntries: boolean
    onSearch: () => void
}

/** Menu items for less frequent actions on the library. */
export function LibraryTools({ libraryPath, hasEntries, onSearch }: LibraryToolsProps) {
    const { mutate: openInExplorer } = useOpenInExplorer()
    const openBulkActions = useSetAtom(libraryBulkActionsModalOpenAtom)
    const openIgnoredFiles = useSetAtom(ignoredFilesModalOpenAtom)

    return (
        <>
            <DropdownMenuItem data-home-toolbar-search-library onSelect={onSearch}>
                <Search />
                Search in library
            </DropdownMenuItem>
            <DropdownMenuItem
                data-home-toolbar-open-directory-button
                onSelect={() => openInExplorer({ path: libraryPath })}
            >
                <FolderOpen />
                Open directory
            </DropdownMenuItem>
            <DropdownMenuItem
                data-home-toolbar-bulk-actions-button
                disabled={!hasEntries}
                onSelect={() => openBulkActions(true)}
            >
                <ListChecks />
                Bulk actions
            </DropdownMenuItem>
            <DropdownMenuItem
                data-home-toolbar-ignored-files-button
                className={cn(!hasEntries && "text-muted")}
                onSelect={() => openIgnoredFiles(true)}
            >
                <FileX />
                Ignored files
            </DropdownMenuItem>
            <DropdownMenuItem data-home-toolbar-scan-summaries-button asChild>
                <AppLink href="/scan-summaries">
                    <ScrollText />
                    Scan summaries
                </AppLink>
            </DropdownMenuItem>
            <PluginAnimeLibraryDropdownItems />
        </>
    )
}
