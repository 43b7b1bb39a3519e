/*
 * Shows the form that edits a list entry, with a skeleton while the data or the form's code loads,
 * and provides a banner image for dialog headers. ListEntryEditor asks for the current entry and
 * gives the form either the server's answer or a local copy. A save passes through onSaved into
 * that copy, which takes over whenever the query has no data.
 */
import { useState } from "react"
import { useGetEditedEntry } from "@/core/api/list-entry"
import type { EntryListData } from "@/core/records/list-entry"
import type { AnilistMediaEntryFormProps } from "@/entry/media/anilist-media-entry-form"
import { PluginWebviewSlot } from "@/extensions/places"
import { Skeleton } from "@/ui/feedback/skeleton"
import { cn } from "@/ui/foundation/class-names"
import { place } from "@/ui/layout/place"
import { TovImage } from "@/ui/media/tov-image"

/** Loads lazily, because pages only need the form once an editor opens. */
const AnilistMediaEntryForm = place<AnilistMediaEntryFormProps>(
    () => import("./anilist-media-entry-form").then((module) => module.AnilistMediaEntryForm),
    <ListEntryFormPlaceholder />,
)

interface ListEntryEditorProps extends Omit<AnilistMediaEntryFormProps, "onSaved"> {
    /** The page's copy of the list entry, used if the server can't return the current one. */
    listData: EntryListData
}

/** Content of the dialogs and popovers that edit a list entry. */
export function ListEntryEditor({ listData, ...props }: ListEntryEditorProps) {
    const { media, type } = props
    const { data: entry, isLoading } = useGetEditedEntry(media.id ?? 0, type)
    // Only the first listData is kept, so later changes of the prop don't reach this state. A
    // failed request leaves entry undefined and shows this copy, while null counts as an answer
    // and gives the form no list data.
    const [lastKnown, setLastKnown] = useState(listData)
    return (
        <>
            {isLoading ? (
                <ListEntryFormPlaceholder isReleased={media.status !== "NOT_YET_RELEASED"} />
            ) : (
                <AnilistMediaEntryForm
                    {...props}
                    listData={entry === undefined ? lastKnown : entry?.listData}
                    onSaved={setLastKnown}
                />
            )}
            <PluginWebviewSlot slot="after-media-entry-form" />
        </>
    )
}

const FIELDS = ["status", "score", "progress", "start", "completion", "repeat"]

/**
 * Has to stay a function declaration, because the place call above uses it while the module loads,
 * before this point is reached. FIELDS is read only on render. An unreleased title gets one
 * skeleton field in a single column, a released one gets six in up to three columns.
 */
function ListEntryFormPlaceholder({ isReleased = true }: { isReleased?: boolean }) {
    return (
        <div role="status" aria-label="Loading the list entry" className="space-y-5">
            <div className={cn("grid gap-x-4 gap-y-5", isReleased && "sm:grid-cols-3")}>
                {(isReleased ? FIELDS : FIELDS.slice(0, 1)).map((field) => (
                    <div key={field} className="space-y-1.5">
                        <Skeleton className="h-5 w-20" />
                        <Skeleton className="h-10" />
                    </div>
                ))}
            </div>
            <div className="flex justify-between">
                <Skeleton className="size-9" />
                <Skeleton className="h-9 w-16" />
            </div>
        </div>
    )
}

/** A faint banner image behind a dialog's header. */
export function BannerBackdrop({ image }: { image?: string | null }) {
    if (!image) return null
    return (
        <div className="pointer-events-none absolute inset-x-0 top-0 -z-1 h-40 overflow-hidden rounded-t-[inherit] opacity-5 mask-b-to-100%">
            <TovImage src={image} alt="" fill className="object-cover object-center" />
        </div>
    )
}
