import { atom, useSetAtom } from "jotai"
import { useCallback } from "react"
import type { EntryType } from "@/core/records/list-entry"

export interface MediaPreviewTarget {
    mediaId: number
    type: EntryType
}

/** The media in the preview. Undefined while the preview is closed. */
export const mediaPreviewModalAtom = atom<MediaPreviewTarget | undefined>(undefined)

export function useMediaPreviewModal() {
    const setTarget = useSetAtom(mediaPreviewModalAtom)
    const setPreviewModalMediaId = useCallback(
        (mediaId: number, type: EntryType) => setTarget({ mediaId, type }),
        [setTarget],
    )
    return { setPreviewModalMediaId }
}
