import { useSetAtom } from "jotai"
import type { ReactNode } from "react"
import { openTab } from "@/core/browser/open-tab"
import { getEntryAddress } from "@/core/navigation/entry-address"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryType } from "@/core/records/list-entry"
import { isCustomSourceMediaId } from "@/entry/media/custom-source-media"
import { getAnilistPage } from "@/entry/media/media-web-pages"
import { getPlayableTrailerId } from "@/entry/media/trailer-embed"
import { TrailerModal } from "@/entry/media/trailer-modal"
import { BUTTON_STYLES, Button, IconButton } from "@/ui/feedback/button"
import { AnilistIcon } from "@/ui/media/anilist-icon"
import { AppLink } from "@/ui/navigation/app-link"
import { mediaPreviewModalAtom } from "./media-preview-modal-state"

interface MediaPreviewLinksProps {
    media: AnimeMedia
    type: EntryType
    children?: ReactNode
}

/** Links from a preview to the media's page, trailer and AniList page. */
export function MediaPreviewLinks({ media, type, children }: MediaPreviewLinksProps) {
    const setTarget = useSetAtom(mediaPreviewModalAtom)
    const trailerId = type === "anime" ? getPlayableTrailerId(media.trailer) : undefined
    return (
        <div className="flex flex-wrap items-center justify-center gap-2 lg:justify-start">
            <AppLink
                href={getEntryAddress(type, media.id)}
                className={BUTTON_STYLES.root({ intent: "gray-link" })}
                // Close the preview explicitly, because there is no navigation if the page below is already the media's
                // page.
                onClick={() => setTarget(undefined)}
            >
                Open page
            </AppLink>
            {trailerId && <TrailerModal trailerId={trailerId} trigger={<Button intent="gray-link">Trailer</Button>} />}
            {!isCustomSourceMediaId(media.id) && (
                <IconButton
                    aria-label="Open on AniList"
                    intent="gray-basic"
                    icon={<AnilistIcon />}
                    onClick={() => openTab(getAnilistPage(type, media.id))}
                />
            )}
            {children}
        </div>
    )
}
