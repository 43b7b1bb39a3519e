import type { RefObject } from "react"
import type { MangaSourceRefreshJob } from "@/core/records/manga"
import { place } from "@/ui/layout/place"

export interface MangaSourceRefreshModalProps {
    open: boolean
    onOpenChange: (open: boolean) => void
    /** Absent while there is none. */
    job: MangaSourceRefreshJob | null | undefined
    /** Gets the focus back when the modal closes. */
    returnFocusRef: RefObject<HTMLButtonElement | null>
}

export const MangaSourceRefreshModal = place<MangaSourceRefreshModalProps>()
