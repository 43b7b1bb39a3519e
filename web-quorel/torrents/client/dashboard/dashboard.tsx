import { useMemo, useRef, useState } from "react"
import { useOpenInExplorer } from "@/core/api/explorer"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { Card } from "@/ui/layout/card"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { keepFocusInList } from "@/ui/overlays/keep-focus-in-list"
import { SubjectNames } from "@/ui/overlays/subject-names"
import { DashboardProvider, type DialogCommandName } from "./dashboard-context"
import { DashboardHeader } from "./dashboard-header"
import { TorrentDetailsPanel } from "./details/torrent-details-panel"
import { useTorrentDetails } from "./details/use-torrent-details"
import { AddTorrentDialog } from "./dialogs/add-torrent-dialog"
import { MoveTorrentDialog } from "./dialogs/move-torrent-dialog"
import { RenameTorrentDialog } from "./dialogs/rename-torrent-dialog"
import { StatusFilterList } from "./status-filter-list"
import { TorrentTable } from "./table/torrent-table"
import { TorrentTableFooter } from "./table/torrent-table-footer"
import { usePages } from "./table/use-pages"
import { TorrentToolbar } from "./toolbar/torrent-toolbar"
import { removalsOf } from "./torrent-commands"
import { filterTorrents, type TorrentStatusFilter } from "./torrent-filters"
import { selectOnly } from "./torrent-selection"
import { useFocusWhilePending } from "./use-focus-while-pending"
import { useTorrentCommands } from "./use-torrent-commands"
import { useTorrentSelection } from "./use-torrent-selection"

export function Dashboard({ torrents }: { torrents: TorrentClientTorrent[] }) {
    const [filter, setFilter] = useState<TorrentStatusFilter>("all")
    const [search, setSearch] = useState("")
    const filtered = useMemo(() => filterTorrents(torrents, filter, search), [torrents, filter, search])
    const view = `${filter} ${search}`
    const pages = usePages(filtered, view)

    const { selection, change, selectedTorrents, inspected } = useTorrentSelection(torrents)
    const { perform, isPending, leaving } = useTorrentCommands(torrents)
    const { details, isLoading } = useTorrentDetails(inspected?.hash, leaving.includes(inspected?.hash ?? ""))
    const { mutate: openFolder } = useOpenInExplorer()

    const [dialog, setDialog] = useState<"add" | "rename" | "move-storage">()
    const [question, setQuestion] = useState<{ torrent: TorrentClientTorrent }>()
    const removal = useConfirmationDialog({
        title: selectedTorrents.length > 1 ? `Remove ${selectedTorrents.length} torrents` : "Remove torrent",
        description: "Downloaded files will also be removed. This action cannot be undone.",
        subject: <SubjectNames names={selectedTorrents.map(({ name }) => name)} />,
        onConfirm: () => removalsOf(selectedTorrents).map(perform),
    })
    const ask = useLatestCallback((command: DialogCommandName, torrent: TorrentClientTorrent) => {
        if (command === "remove") {
            change(selectOnly(torrent.hash ?? ""))
            // Wait until the context menu has closed; otherwise it would take the focus from the dialog.
            setTimeout(removal.open)
            return
        }
        setQuestion({ torrent })
        setDialog(command)
    })
    const closeDialog = () => setDialog(undefined)

    const detailsPlace = useRef<HTMLDivElement>(null)
    /**
     * On touch devices, a tap on a row scrolls to the details below the table. The details are at least as high as the
     * viewport, so that they can be scrolled to its top even while they are loading.
     */
    const scrollToDetailsOnTouch = useLatestCallback(() => {
        if (!matchMedia("(hover: none)").matches) return
        // Wait until the details are rendered.
        setTimeout(() =>
            detailsPlace.current?.scrollIntoView({ behavior: prefersReducedMotion() ? "instant" : "smooth" }),
        )
    })

    const page = useRef<HTMLDivElement>(null)
    useFocusWhilePending(page, isPending)

    return (
        <DashboardProvider value={{ torrents, isPending, perform, ask, openFolder }}>
            <PageWrapper ref={page} className="space-y-stack px-gutter pt-4 pb-16">
                <DashboardHeader addTorrent={() => setDialog("add")} />
                <div className="flex flex-col gap-4 xl:flex-row">
                    <StatusFilterList current={filter} onChange={setFilter} />
                    <div className="min-w-0 flex-1 space-y-4">
                        <Card ref={keepFocusInList} className="overflow-clip">
                            <TorrentToolbar
                                search={search}
                                setSearch={setSearch}
                                selected={selectedTorrents}
                                askForRemoval={removal.open}
                            />
                            <TorrentTable
                                torrents={pages.items}
                                filtered={filtered}
                                view={`${view} ${pages.page}`}
                                selection={selection}
                                changeSelection={change}
                                onInspect={scrollToDetailsOnTouch}
                            />
                            <TorrentTableFooter pages={pages} />
                        </Card>
                        {inspected && (
                            <div ref={detailsPlace} className="scroll-mt-4 no-hover:min-h-dvh">
                                <TorrentDetailsPanel
                                    torrent={inspected}
                                    details={details}
                                    isLoading={isLoading}
                                    perform={perform}
                                    isPending={isPending}
                                    openInExplorer={openFolder}
                                    onRename={() => ask("rename", inspected)}
                                />
                            </div>
                        )}
                    </div>
                </div>
            </PageWrapper>
            <AddTorrentDialog open={dialog === "add"} close={closeDialog} />
            <RenameTorrentDialog question={question} open={dialog === "rename"} close={closeDialog} />
            <MoveTorrentDialog question={question} open={dialog === "move-storage"} close={closeDialog} />
            <ConfirmationDialog {...removal} />
        </DashboardProvider>
    )
}
