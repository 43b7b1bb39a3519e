import { ArrowUpDown, Tag } from "lucide-react"
import { useState } from "react"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { Button } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { Popover } from "@/ui/overlays/popover"
import { SubjectNames } from "@/ui/overlays/subject-names"
import { TransferCounts } from "../../transfers/transfer-counts"
import { nextSort, TORRENT_SORTS, type TorrentSort } from "./torrent-sorts"

interface ActiveTorrentToolbarProps {
    torrents: TorrentClientTorrent[]
    sort: TorrentSort
    onSortChange: (sort: TorrentSort) => void
    /** If undefined, the category filter is hidden. */
    category: string | undefined
    onCategoryChange: (category: string) => void
    onStopSeeding: () => void
}

export function ActiveTorrentToolbar({
    torrents,
    sort,
    onSortChange,
    category,
    onCategoryChange,
    onStopSeeding,
}: ActiveTorrentToolbarProps) {
    const seeding = torrents.filter(({ status }) => status === "seeding")
    const stopSeeding = useConfirmationDialog({
        title: "Stop seeding all torrents",
        description: "This action will cause seeding to stop for all completed torrents.",
        subject: <SubjectNames names={seeding.map(({ name }) => name)} />,
        actionIntent: "warning",
        onConfirm: onStopSeeding,
    })
    return (
        <div className="flex flex-wrap items-center gap-x-5 gap-y-2">
            <TransferCounts items={torrents} />
            {seeding.length > 0 && (
                <Button intent="gray-link" size="sm" className="px-0" onClick={stopSeeding.open}>
                    Stop seeding
                </Button>
            )}
            <div className="-mx-2.5 flex grow items-center justify-end gap-1 max-sm:justify-start sm:mx-0">
                {category !== undefined && <CategoryFilter category={category} onChange={onCategoryChange} />}
                <Button
                    intent="gray-basic"
                    size="sm"
                    leftIcon={<ArrowUpDown />}
                    className="px-2.5"
                    data-action="sort"
                    onClick={() => onSortChange(nextSort(sort))}
                >
                    {TORRENT_SORTS[sort]}
                </Button>
            </div>
            <ConfirmationDialog {...stopSeeding} />
        </div>
    )
}

function CategoryFilter({ category, onChange }: { category: string; onChange: (category: string) => void }) {
    const [isOpen, setOpen] = useState(false)
    const [typed, setTyped] = useState("")
    return (
        <Popover
            open={isOpen}
            onOpenChange={setOpen}
            align="end"
            // Let the popover focus its field when it opens. By default, popovers don't take the focus.
            onOpenAutoFocus={() => {}}
            trigger={
                <Button
                    intent={category ? "gray-subtle" : "gray-basic"}
                    size="sm"
                    leftIcon={<Tag />}
                    className="px-2.5"
                >
                    {category ? `Category: ${category}` : "Category"}
                </Button>
            }
        >
            <form
                className="flex gap-2"
                onSubmit={(event) => {
                    event.preventDefault()
                    onChange(typed.trim())
                    setOpen(false)
                }}
            >
                <TextInput
                    aria-label="Category"
                    placeholder="Filter by category"
                    value={typed}
                    onValueChange={setTyped}
                />
                <Button type="submit" intent="white" size="lg">
                    Ok
                </Button>
            </form>
        </Popover>
    )
}
