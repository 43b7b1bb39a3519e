/*
 * Shows the selects for the default sorting of the continue watching list and the two libraries,
 * tied to the settings form by name. A warning appears when a sorting by last watched is chosen
 * while watch continuity is off. It is only a hint: the selects stay usable.
 */
import { useServerStatus } from "@/core/state/server-status"
import {
    ANIME_COLLECTION_SORTING_OPTIONS,
    CONTINUE_WATCHING_SORTING_OPTIONS,
    MANGA_COLLECTION_SORTING_OPTIONS,
} from "@/library/collection/collection-sorting-options"
import { Alert } from "@/ui/feedback/alert"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { SettingsCard } from "../settings-card"

/** Excludes sorting by completion date. */
const isForLibraries = ({ value }: { value: string }) => !value.includes("END")
/**
 * Filtered once, when the module loads. The continue watching options are passed on unfiltered.
 */
const ANIME_OPTIONS = ANIME_COLLECTION_SORTING_OPTIONS.filter(isForLibraries)
const MANGA_OPTIONS = MANGA_COLLECTION_SORTING_OPTIONS.filter(isForLibraries)

export function SortingCard() {
    // Undefined when the status or its settings are missing, which counts as off below.
    const remembersWatching = useServerStatus()?.settings?.library?.enableWatchContinuity
    // Read from the form, so the warning follows a choice before it is saved. The manga sorting is
    // left out, as it plays no part in the warning.
    const chosen: string[] = useWatch({
        name: ["continueWatchingDefaultSorting", "animeLibraryCollectionDefaultSorting"],
    })
    const lacksWatchHistory = !remembersWatching && chosen.some((sorting) => sorting.includes("LAST_WATCHED"))
    return (
        <SettingsCard title="Sorting">
            {lacksWatchHistory && (
                <Alert
                    intent="alert"
                    description="Watch continuity needs to be enabled to use the last watched sorting options."
                />
            )}
            <Field.Select
                name="continueWatchingDefaultSorting"
                label="Continue watching sorting"
                options={CONTINUE_WATCHING_SORTING_OPTIONS}
            />
            <div className="grid gap-4 md:grid-cols-2">
                <Field.Select
                    name="animeLibraryCollectionDefaultSorting"
                    label="Anime library sorting"
                    options={ANIME_OPTIONS}
                />
                <Field.Select
                    name="mangaLibraryCollectionDefaultSorting"
                    label="Manga library sorting"
                    options={MANGA_OPTIONS}
                />
            </div>
        </SettingsCard>
    )
}
