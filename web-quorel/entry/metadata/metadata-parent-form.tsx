/*
 * Lets the user link an anime to a parent anime, change that link or remove it. The form keeps no
 * values of its own: the inputs show `fields` and hand a complete new object to `setFields`, and
 * saving passes on how `fields` differs from `loadedFields`. If the anime's details name a parent,
 * a button next to the ID fills it in. A spinner replaces the inputs and buttons while the stored
 * link loads.
 */
import { useDeleteMediaMetadataParent, useSaveMediaMetadataParent } from "@/core/api/metadata"
import { pickChanges } from "@/core/api/record-change"
import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { NumberInput } from "@/ui/fields/number-input"
import { LockableFieldset } from "@/ui/form/lockable-fieldset"
import { InfoHintPopover } from "@/ui/overlays/info-hint-popover"
import type { MetadataParentFields } from "./use-metadata-parent-fields"

interface MetadataParentFormProps {
    mediaId: number
    details?: AnilistAnimeDetails | null
    /** The values that were last loaded into the fields, without the user's changes. */
    loadedFields: MetadataParentFields
    fields: MetadataParentFields
    /**
     * Replaces both values at once, so a caller that changes one must spread the current `fields`
     * to keep the other.
     */
    setFields: (fields: MetadataParentFields) => void
    /**
     * Hides the inputs, so that nothing can be typed that the arriving values would then replace.
     */
    isLoading: boolean
    /**
     * True if the server has a link for this anime. Unsaved input doesn't count, since the
     * "Remove" button that depends on this deletes the stored link.
     */
    isStored: boolean
}

/** Links the anime to a parent anime. The parent's specials provide the metadata of the anime's episodes. */
export function MetadataParentForm({
    mediaId,
    details,
    loadedFields,
    fields,
    setFields,
    isLoading,
    isStored,
}: MetadataParentFormProps) {
    // The hook receives the complete fields, and `mutate` below the changes. The request includes
    // unchanged values too: replacing parent 7 by 9 while the offset stays 2 posts both 9 and 2.
    const saving = useSaveMediaMetadataParent(mediaId, fields)
    const removal = useDeleteMediaMetadataParent()
    const { parentId, specialOffset } = fields
    // Takes the first relation of the type `PARENT`. If the details or any step on the way to the
    // ID are absent, there is no suggestion and the "Select parent" button isn't shown. With a
    // suggested ID of 7, the button shows until the field contains 7.
    const suggestedId = details?.relations?.edges?.find(({ relationType }) => relationType === "PARENT")?.node?.id

    // The inputs take `null` for an empty value while `fields` uses undefined, hence the
    // conversions in both directions. Grouping is off for the ID, so that 12345 doesn't appear as
    // 12,345.
    return (
        <div className="space-y-4">
            <div>
                <h3 className="flex items-center gap-1 font-semibold text-base">
                    Metadata Parent{" "}
                    <InfoHintPopover content="This will not work if the parent series does not contain specials metadata." />
                </h3>
                <p className="text-muted text-sm">Add metadata to specials by linking the entry to a parent anime.</p>
            </div>
            {isLoading ? (
                <LoadingSpinner />
            ) : (
                <>
                    {/* Lock the fields while saving, because the saved values replace their content afterwards. */}
                    <LockableFieldset isLocked={saving.isPending} className="flex flex-col gap-2 lg:flex-row">
                        <NumberInput
                            aria-label="AniList ID"
                            leftAddon="AniList ID"
                            hideControls
                            formatOptions={{ useGrouping: false, maximumFractionDigits: 0 }}
                            value={parentId ?? null}
                            onValueChange={(id) => setFields({ ...fields, parentId: toNumber(id) })}
                            rightAddon={
                                suggestedId && suggestedId !== parentId ? (
                                    <Button
                                        intent="primary-link"
                                        size="xs"
                                        onClick={() => setFields({ ...fields, parentId: suggestedId })}
                                    >
                                        Select parent
                                    </Button>
                                ) : undefined
                            }
                        />
                        <NumberInput
                            aria-label="Special Offset"
                            leftAddon="Special Offset"
                            hideControls
                            placeholder="0 = S1, 1 = S2, etc."
                            formatOptions={{ maximumFractionDigits: 0 }}
                            value={specialOffset ?? null}
                            onValueChange={(offset) => setFields({ ...fields, specialOffset: toNumber(offset) })}
                        />
                    </LockableFieldset>
                    <div className="flex justify-end gap-2">
                        {isStored && (
                            <Button
                                intent="alert-subtle"
                                loading={removal.isPending || saving.isPending}
                                onClick={() => removal.mutate({ mediaId })}
                            >
                                Remove
                            </Button>
                        )}
                        <Button
                            intent="white"
                            loading={saving.isPending}
                            disabled={removal.isPending}
                            onClick={() => {
                                // Without a parent ID, or with 0, the click does nothing, so an
                                // offset can't be saved alone. Emptying the ID field doesn't
                                // delete a stored link either; that takes the "Remove" button.
                                if (parentId) saving.mutate(pickChanges(loadedFields, fields))
                            }}
                        >
                            Save
                        </Button>
                    </div>
                </>
            )}
        </div>
    )
}

/** Returns undefined for NaN, which an empty input reports. */
function toNumber(entered: number): number | undefined {
    // Tests for NaN rather than for a falsy value, because 0 is a meaningful offset: it selects
    // the first season, as the placeholder explains.
    return Number.isNaN(entered) ? undefined : entered
}
