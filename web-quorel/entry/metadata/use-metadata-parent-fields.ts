import { useState } from "react"
import { useGetMediaMetadataParent } from "@/core/api/metadata"
import type { MediaMetadataParent } from "@/core/records/media-metadata-parent"

export interface MetadataParentFields {
    parentId?: number
    specialOffset?: number
}

/**
 * Returns the fields of `MetadataParentForm`. Unsaved input is kept when the dialog closes, and replaced when changed
 * values arrive from the server.
 */
export function useMetadataParentFields(mediaId: number, isNeeded: boolean) {
    const { data: stored, isLoading } = useGetMediaMetadataParent(mediaId, { enabled: isNeeded })
    const [fields, setFields] = useState<MetadataParentFields>({})
    const [filledFrom, setFilledFrom] = useState<MediaMetadataParent>({})
    const loadedFields = toFields(filledFrom)

    if (stored?.id && stored !== filledFrom) {
        setFilledFrom(stored)
        setFields(toFields(stored))
    }
    return { loadedFields, fields, setFields, isLoading, isStored: !!stored?.id }
}

function toFields({ parentId, specialOffset }: MediaMetadataParent): MetadataParentFields {
    return { parentId: parentId ?? undefined, specialOffset: specialOffset ?? undefined }
}
