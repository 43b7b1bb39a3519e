import { useState } from "react"
import { useGetMediaMetadataParent } from "@/core/api/metadata"
import type { MediaMetadataParent } from "@/core/records/media-metadata-parent"

export interface MetadataParentFields {
    parentId?: number
    specialOffset?: number
}

/** What the user has typed of the anime's parent outlives the dialog; a link that the server has stored goes over it. */
export function useMetadataParentFields(mediaId: number, isNeeded: boolean) {
    const { data: stored, isLoading } = useGetMediaMetadataParent(mediaId, { enabled: isNeeded })
    const [fields, setFields] = useState<MetadataParentFields>({})
    const [filledFrom, setFilledFrom] = useState<MediaMetadataParent>({})
    const begun = toFields(filledFrom)

    if (stored?.id && stored !== filledFrom) {
        setFilledFrom(stored)
        setFields(toFields(stored))
    }
    return { begun, fields, setFields, isLoading, isStored: !!stored?.id }
}

function toFields({ parentId, specialOffset }: MediaMetadataParent): MetadataParentFields {
    return { parentId: parentId ?? undefined, specialOffset: specialOffset ?? undefined }
}
