import { useAtomValue } from "jotai"
import { Check, SquareMousePointer } from "lucide-react"
import { memo, useId, useMemo, useState } from "react"
import type { LibraryCollection } from "@/core/records/library-collection"
import { libraryCollectionAtom } from "@/core/state/library-collection"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { BasicField, type BasicFieldProps } from "@/ui/fields/field-frame"
import { cn } from "@/ui/foundation/class-names"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"
import { TovImage } from "@/ui/media/tov-image"
import { Modal } from "@/ui/overlays/modal"

const MAX_PREVIEWS = 5
const NOTHING_CHOSEN: number[] = []

export type MediaExclusionSelectorProps = Omit<BasicFieldProps, "value" | "onChange" | "children"> & {
    value?: number[]
    onChange?: (mediaIds: number[]) => void
}

/** Lets the user exclude anime from the local library that a Covena host shares with other clients. */
export function MediaExclusionSelector({
    value = NOTHING_CHOSEN,
    onChange,
    disabled = false,
    ...field
}: MediaExclusionSelectorProps) {
    const generatedId = useId()
    const id = field.id ?? generatedId
    const library = useLocalLibrary()
    const [chosen, setChosen] = useResettingState(value.join(), value)
    const [isOpen, setOpen] = useState(false)

    // Omit anime that aren't in the library. Don't also remove them from `chosen`, because the library may still be
    // loading.
    const selection = useMemo(() => {
        const known = new Set(library?.map((entry) => entry.mediaId))
        return chosen.filter((mediaId) => known.has(mediaId))
    }, [library, chosen])

    function select(mediaIds: number[]): void {
        setChosen(mediaIds)
        onChange?.(mediaIds)
    }

    const toggle = useLatestCallback((mediaId: number) =>
        select(selection.includes(mediaId) ? selection.filter((other) => other !== mediaId) : [...selection, mediaId]),
    )

    if (!library) {
        return (
            <BasicField {...field} id={id}>
                <LoadingSpinner />
            </BasicField>
        )
    }

    const bulkActions = {
        "Select all": () => library.map((entry) => entry.mediaId),
        "Deselect all": () => [],
        "Select adult": () => [
            ...new Set([...selection, ...library.filter((entry) => entry.isAdult).map((entry) => entry.mediaId)]),
        ],
    }

    return (
        <BasicField {...field} id={id} disabled={disabled}>
            <div className="flex flex-wrap items-center justify-between gap-4 rounded-xl border p-4">
                <SelectionSummary selected={library.filter((entry) => selection.includes(entry.mediaId))} />
                <Modal
                    open={isOpen}
                    onOpenChange={setOpen}
                    title="Select anime to exclude from sharing"
                    contentClass="max-w-[72rem]"
                    trigger={
                        <Button
                            id={id}
                            intent="gray-subtle"
                            size="sm"
                            leftIcon={<SquareMousePointer />}
                            disabled={disabled}
                        >
                            {selection.length > 0 ? "Edit selection" : "Select anime"}
                        </Button>
                    }
                >
                    <div className="space-y-4">
                        <p className="text-muted text-sm">
                            Select anime that you don't want to share with other clients. Selected anime will not be
                            visible to connected clients.
                        </p>
                        <div className="flex flex-wrap items-center gap-2">
                            {Object.entries(bulkActions).map(([name, choose]) => (
                                <Button
                                    key={name}
                                    intent="gray-subtle"
                                    size="sm"
                                    disabled={disabled}
                                    onClick={() => select(choose())}
                                >
                                    {name}
                                </Button>
                            ))}
                            <span className="ml-auto text-muted text-sm tabular-nums">
                                {`${selection.length} selected (will not be shared)`}
                            </span>
                        </div>
                        <div className="max-h-[60vh] overflow-y-auto">
                            {library.length > 0 && (
                                <LibraryGrid
                                    library={library}
                                    selection={selection}
                                    disabled={disabled}
                                    onToggle={toggle}
                                />
                            )}
                        </div>
                        <div className="flex justify-end border-t pt-4">
                            <Button onClick={() => setOpen(false)}>{`Done (${selection.length} selected)`}</Button>
                        </div>
                    </div>
                </Modal>
            </div>
        </BasicField>
    )
}

interface LibraryEntry {
    mediaId: number
    preferredTitle: string
    title: string
    largeCover?: string
    mediumCover?: string
    banner?: string
    isAdult: boolean
}

/** Returns the anime with local files, without duplicates. Undefined until the library has loaded. */
function useLocalLibrary(): LibraryEntry[] | undefined {
    const collection = useAtomValue(libraryCollectionAtom)
    return useMemo(() => collection && listLocalEntries(collection.lists ?? []), [collection])
}

function listLocalEntries(lists: NonNullable<LibraryCollection["lists"]>): LibraryEntry[] {
    const entries = new Map<number, LibraryEntry>()
    for (const entry of lists.flatMap((list) => list.entries ?? [])) {
        if (!entry?.libraryData || !entry.mediaId || entries.has(entry.mediaId)) continue
        const { title, coverImage, bannerImage, isAdult } = entry.media ?? {}
        entries.set(entry.mediaId, {
            mediaId: entry.mediaId,
            preferredTitle: title?.userPreferred ?? "",
            title: title?.userPreferred || title?.romaji || "",
            largeCover: coverImage?.large || undefined,
            mediumCover: coverImage?.medium || undefined,
            banner: bannerImage || undefined,
            isAdult: isAdult ?? false,
        })
    }
    return [...entries.values()]
}

function SelectionSummary({ selected }: { selected: LibraryEntry[] }) {
    const beyondPreview = selected.length - MAX_PREVIEWS
    return (
        <div className="space-y-2 text-sm">
            <p>
                <span className="font-medium tabular-nums">{`${selected.length} anime excluded from sharing`}</span>
                {selected.length > 0 && <span className="text-muted"> (will not be visible to other clients)</span>}
            </p>
            {selected.length > 0 && (
                <div className="flex items-center gap-2">
                    <div className="flex -space-x-2">
                        {selected.slice(0, MAX_PREVIEWS).map((entry) => (
                            <div
                                key={entry.mediaId}
                                className="relative size-8 overflow-hidden rounded-md border-2 border-background"
                            >
                                <TovImage
                                    src={entry.mediumCover ?? entry.largeCover}
                                    alt=""
                                    fill
                                    objectFit="cover"
                                    placeholder={SMALL_PLACEHOLDER}
                                />
                            </div>
                        ))}
                    </div>
                    {beyondPreview > 0 && <span className="text-muted">{`+${beyondPreview} more`}</span>}
                </div>
            )}
        </div>
    )
}

const SMALL_PLACEHOLDER = shimmerPlaceholder(200, 280)
const LARGE_PLACEHOLDER = shimmerPlaceholder(700, 475)

interface LibraryGridProps {
    library: LibraryEntry[]
    selection: number[]
    disabled: boolean
    onToggle: (mediaId: number) => void
}

function LibraryGrid({ library, selection, disabled, onToggle }: LibraryGridProps) {
    const sorted = useMemo(
        () => library.toSorted((a, b) => a.preferredTitle.localeCompare(b.preferredTitle)),
        [library],
    )
    const selected = new Set(selection)
    return (
        <section className="space-y-2">
            <h4>All</h4>
            <div className="grid grid-cols-3 gap-2 p-0.5 md:grid-cols-6 2xl:grid-cols-7">
                {sorted.map((entry) => (
                    <EntryCard
                        key={entry.mediaId}
                        entry={entry}
                        isSelected={selected.has(entry.mediaId)}
                        disabled={disabled}
                        onToggle={onToggle}
                    />
                ))}
            </div>
        </section>
    )
}

interface EntryCardProps {
    entry: LibraryEntry
    isSelected: boolean
    disabled: boolean
    onToggle: (mediaId: number) => void
}

/** Memoized, because a library can have thousands of entries and a click changes only one. */
const EntryCard = memo(function EntryCard({ entry, isSelected, disabled, onToggle }: EntryCardProps) {
    return (
        <button
            type="button"
            aria-pressed={isSelected}
            disabled={disabled}
            onClick={() => onToggle(entry.mediaId)}
            className={cn(
                "group relative aspect-6/7 cursor-pointer overflow-hidden rounded-lg text-left [content-visibility:auto] focus-ring disabled:pointer-events-none disabled:opacity-50",
                isSelected && "ring-2 ring-red-500",
            )}
        >
            <TovImage
                src={entry.largeCover ?? entry.banner}
                alt=""
                fill
                objectFit="cover"
                sizes="10rem"
                placeholder={LARGE_PLACEHOLDER}
                className={cn("transition-opacity", isSelected ? "opacity-50" : "opacity-90 group-hover:opacity-100")}
            />
            {!isSelected && (
                <span className="absolute inset-x-0 top-0 h-1/2 bg-linear-to-b from-black/60 to-transparent transition-opacity group-hover:opacity-50" />
            )}
            <span className="absolute inset-x-0 bottom-0 bg-linear-to-t from-black/90 to-transparent px-2 pt-8 pb-2">
                <span className="line-clamp-2 font-medium text-white text-xs">{entry.title}</span>
            </span>
            {entry.isAdult && (
                <span className="absolute top-1.5 left-1.5 rounded-xs bg-red-600 px-1 font-semibold text-2xs text-white">
                    18+
                </span>
            )}
            <span
                className={cn(
                    "absolute top-1.5 right-1.5 flex size-6 items-center justify-center rounded-full text-sm text-white",
                    isSelected ? "bg-red-600" : "bg-black/50",
                )}
            >
                {isSelected ? <Check /> : <span className="size-3 rounded-full border border-white/60" />}
            </span>
        </button>
    )
})
