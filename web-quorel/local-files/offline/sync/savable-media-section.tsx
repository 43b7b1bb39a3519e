import { useId, useMemo } from "react"
import type { EntryType } from "@/core/records/list-entry"
import { VirtualGrid } from "@/entry/cards/virtual-grid"
import { Checkbox } from "@/ui/fields/checkbox"
import { getCheckedState } from "@/ui/fields/checked-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { type MediaReference, withoutSelected, withSelected } from "./media-selection"
import { listSavableMedia, type MediaCollection, type SavableList } from "./savable-lists"
import { SavableMediaCard } from "./savable-media-card"

interface SelectionProps {
    type: EntryType
    savedIds: ReadonlySet<number>
    selection: MediaReference[]
    setSelection: (selection: MediaReference[]) => void
    /** Whether an anime or manga is being removed. The cards then don't respond to clicks. */
    isRemoving: boolean
    onPressSaved: (media: MediaReference) => void
}

interface SavableMediaSectionProps extends SelectionProps {
    heading: string
    collection: MediaCollection | null
}

export function SavableMediaSection({ heading, collection, ...selection }: SavableMediaSectionProps) {
    const headingId = useId()
    const lists = useMemo(() => listSavableMedia(collection), [collection])
    if (!lists.length) return null
    return (
        <section aria-labelledby={headingId} className="space-y-6">
            <h3 id={headingId} className="font-semibold text-lg">
                {heading}
            </h3>
            {lists.map((list) => (
                <SavableMediaList key={list.heading} list={list} {...selection} />
            ))}
        </section>
    )
}

function SavableMediaList({
    list: { heading, media },
    type,
    savedIds,
    selection,
    setSelection,
    isRemoving,
    onPressSaved,
}: SelectionProps & { list: SavableList }) {
    const selectedIds = useMemo(
        () => new Set(selection.filter((each) => each.type === type).map(({ mediaId }) => mediaId)),
        [selection, type],
    )
    const unsavedIds = media.map(({ mediaId }) => mediaId).filter((mediaId) => !savedIds.has(mediaId))

    const select = (mediaIds: number[], isSelected: boolean) =>
        setSelection((isSelected ? withSelected : withoutSelected)(selection, type, mediaIds))
    const press = useLatestCallback((mediaId: number) => {
        if (isRemoving) return
        if (savedIds.has(mediaId)) onPressSaved({ mediaId, type })
        else select([mediaId], !selectedIds.has(mediaId))
    })

    return (
        <div className="space-y-3">
            <Checkbox
                label={heading}
                labelClass="font-semibold"
                disabled={unsavedIds.length === 0}
                value={getCheckedState(unsavedIds.filter((id) => selectedIds.has(id)).length, unsavedIds.length)}
                onValueChange={(isChecked) => select(unsavedIds, isChecked === true)}
            />
            <VirtualGrid items={media} className="grid-cols-3 gap-2 md:grid-cols-6">
                {(each) => (
                    <SavableMediaCard
                        key={each.mediaId}
                        {...each}
                        isSaved={savedIds.has(each.mediaId)}
                        isSelected={selectedIds.has(each.mediaId)}
                        onPress={press}
                    />
                )}
            </VirtualGrid>
        </div>
    )
}
