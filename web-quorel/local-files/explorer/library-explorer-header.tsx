import { useAtom } from "jotai"
import { ListChecks, ListFilter, RefreshCw, Search } from "lucide-react"
import type { ReactNode } from "react"
import { useRefreshLibraryExplorerFileTree } from "@/core/api/file-tree-refresh"
import { Alert } from "@/ui/feedback/alert"
import { Badge, type BadgeProps } from "@/ui/feedback/badge"
import { Button } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { cn } from "@/ui/foundation/class-names"
import { DropdownMenu, DropdownMenuItem } from "@/ui/overlays/dropdown-menu"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { useExplorer } from "./explorer-context"
import { libraryExplorerSelectionModeAtom } from "./explorer-state"
import type { LibraryExplorerFilter } from "./explorer-tree"
import type { FilesSummary } from "./files-summary"
import { LibraryExplorerActionsBar } from "./library-explorer-actions-bar"
import { SuperUpdateButton } from "./places"

const FILTERS: { value: LibraryExplorerFilter; label: string; shortLabel: string }[] = [
    { value: "UNMATCHED", label: "Unmatched files", shortLabel: "Unmatched" },
    { value: "UNLOCKED", label: "Unlocked files", shortLabel: "Unlocked" },
    { value: "IGNORED", label: "Ignored files", shortLabel: "Ignored" },
    { value: "UNKNOWN_MEDIA", label: "Unknown media", shortLabel: "Unknown media" },
]

interface LibraryExplorerHeaderProps {
    /** Summary of the whole tree. */
    summary: FilesSummary
    searchText: string
    onSearch: (text: string) => void
    filter: LibraryExplorerFilter | undefined
    onFilter: (filter: LibraryExplorerFilter | undefined) => void
}

export function LibraryExplorerHeader({ summary, searchText, onSearch, filter, onFilter }: LibraryExplorerHeaderProps) {
    const [isSelecting, setIsSelecting] = useAtom(libraryExplorerSelectionModeAtom)
    const { fileNodes } = useExplorer()
    const { mutate: refresh, isPending: isRefreshing } = useRefreshLibraryExplorerFileTree()
    return (
        <div className="space-y-3">
            <div className="flex items-start gap-2">
                <div className="flex min-h-8 grow flex-wrap items-center gap-2">
                    <h2 className="mr-2 font-semibold text-xl max-2xl:hidden">Library Explorer</h2>
                    <SummaryBadges summary={summary} onFilter={onFilter} />
                </div>
                <div className="flex shrink-0 items-center gap-2">
                    <FilterControl filter={filter} onFilter={onFilter} />
                    <Button
                        size="sm"
                        intent={isSelecting ? "white" : "gray-subtle"}
                        aria-pressed={isSelecting}
                        leftIcon={<ListChecks />}
                        onClick={() => setIsSelecting(!isSelecting)}
                    >
                        {isSelecting ? "Selecting" : "Select"}
                    </Button>
                    <NamedIconButton
                        label="Refresh"
                        size="sm"
                        intent="gray-subtle"
                        icon={<RefreshCw className={cn("size-4", isRefreshing && "animate-spin")} />}
                        disabled={isRefreshing}
                        onClick={() => refresh()}
                    />
                </div>
            </div>
            {/* Reserve a line for the buttons, so that the first selection doesn't move the list. */}
            <div className={isSelecting ? "flex min-h-8 flex-wrap items-center gap-2" : "hidden"}>
                <LibraryExplorerActionsBar />
                <SuperUpdateButton fileNodes={fileNodes} />
            </div>
            <TextInput
                aria-label="Search files and folders"
                placeholder="Search files and folders..."
                leftIcon={<Search />}
                value={searchText}
                onValueChange={onSearch}
            />
            {summary.unscanned > 0 && (
                <Alert
                    intent="warning-basic"
                    className="select-text"
                    description="Some files have not been scanned yet. Please scan the library to be able to perform actions on them."
                />
            )}
        </div>
    )
}

function SummaryBadges({ summary, onFilter }: Pick<LibraryExplorerHeaderProps, "summary" | "onFilter">) {
    const unmatched = summary.live - summary.matched - summary.unscanned
    return (
        <>
            {summary.unlockedMatched > 0 && (
                <BadgeButton intent="info" onClick={() => onFilter("UNLOCKED")}>
                    Lock all correctly matched files
                </BadgeButton>
            )}
            {unmatched > 0 && (
                <BadgeButton intent="warning" onClick={() => onFilter("UNMATCHED")}>
                    {unmatched} unmatched file{unmatched !== 1 && "s"}
                </BadgeButton>
            )}
            {summary.hidden > 0 && (
                <BadgeButton intent="warning" onClick={() => onFilter("UNKNOWN_MEDIA")}>
                    {summary.hidden} file{summary.hidden !== 1 && "s"} with hidden media
                </BadgeButton>
            )}
        </>
    )
}

function BadgeButton({
    intent,
    onClick,
    children,
}: Pick<BadgeProps, "intent"> & { onClick: () => void; children: ReactNode }) {
    return (
        <button type="button" onClick={onClick} className="cursor-pointer rounded-full focus-ring hover:brightness-125">
            <Badge intent={intent} size="lg" className="gap-0 text-xs">
                <span>{children}</span>
            </Badge>
        </button>
    )
}

function FilterControl({ filter, onFilter }: Pick<LibraryExplorerHeaderProps, "filter" | "onFilter">) {
    const active = FILTERS.find(({ value }) => value === filter)
    if (active) {
        return (
            <Button
                size="sm"
                intent="primary-subtle"
                leftIcon={<ListFilter />}
                className="motion-safe:animate-pulse"
                onClick={() => onFilter(undefined)}
            >
                Filter: {active.shortLabel}
            </Button>
        )
    }
    return (
        <DropdownMenu
            align="end"
            trigger={
                <Button size="sm" intent="gray-subtle" leftIcon={<ListFilter />}>
                    Filter
                </Button>
            }
        >
            {FILTERS.map(({ value, label }) => (
                <DropdownMenuItem key={value} onSelect={() => onFilter(value)}>
                    {label}
                </DropdownMenuItem>
            ))}
        </DropdownMenu>
    )
}
