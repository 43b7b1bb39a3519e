import { ExternalLink, Puzzle } from "lucide-react"
import { openTab } from "@/core/browser/open-tab"
import { toWebAddress } from "@/core/browser/web-address"
import { useRouter } from "@/core/navigation/router"
import type { AnimeMedia } from "@/core/records/anime-media"
import { getAnilistPage } from "@/entry/media/media-web-pages"
import { getPlayableTrailerId } from "@/entry/media/trailer-embed"
import { TrailerModal } from "@/entry/media/trailer-modal"
import { getCustomSourceProviderId, getCustomSourceSiteUrl } from "@/local-files/custom-source-media"
import { Button, IconButton, type IconButtonProps } from "@/ui/feedback/button"
import { AnilistIcon } from "@/ui/media/anilist-icon"
import { Tooltip } from "@/ui/overlays/tooltip"

interface AnimeEntryLinksProps {
    media: AnimeMedia
    isCustomSource: boolean
}

/** Where there is more of the anime to read or see. */
export function AnimeEntryLinks({ media, isCustomSource }: AnimeEntryLinksProps) {
    const trailerId = getPlayableTrailerId(media.trailer)
    return (
        <div
            data-anime-meta-section-buttons-container
            className="flex flex-wrap items-center justify-center gap-1 lg:justify-start"
        >
            {isCustomSource ? (
                <CustomSourceLinks media={media} />
            ) : (
                <LinkButton
                    name="Open on AniList"
                    icon={<AnilistIcon />}
                    onClick={() => openTab(getAnilistPage("anime", media.id))}
                />
            )}
            {trailerId && (
                <TrailerModal
                    trailerId={trailerId}
                    trigger={
                        <Button intent="gray-link" size="sm" className="px-2">
                            Trailer
                        </Button>
                    }
                />
            )}
        </div>
    )
}

function CustomSourceLinks({ media }: { media: AnimeMedia }) {
    const router = useRouter()
    const sitePage = toWebAddress(getCustomSourceSiteUrl(media))
    const source = encodeURIComponent(getCustomSourceProviderId(media) ?? "")
    return (
        <>
            <LinkButton
                name="Custom source"
                icon={<Puzzle />}
                onClick={() => router.push(`/custom-sources?provider=${source}`)}
            />
            {sitePage && (
                <LinkButton name="Open in website" icon={<ExternalLink />} onClick={() => openTab(sitePage)} />
            )}
        </>
    )
}

function LinkButton({ name, ...button }: IconButtonProps & { name: string }) {
    return (
        <Tooltip trigger={<IconButton aria-label={name} intent="gray-basic" size="sm" {...button} />}>{name}</Tooltip>
    )
}
