import { ExternalLink, Puzzle } from "lucide-react"
import type { ComponentProps } from "react"
import { openTab } from "@/core/browser/open-tab"
import { toWebAddress } from "@/core/browser/web-address"
import { useRouter } from "@/core/navigation/router"
import type { AnimeMedia } from "@/core/records/anime-media"
import { getAnilistPage } from "@/entry/media/media-web-pages"
import { getPlayableTrailerId } from "@/entry/media/trailer-embed"
import { TrailerModal } from "@/entry/media/trailer-modal"
import { getCustomSourceProviderId, getCustomSourceSiteUrl } from "@/local-files/custom-source-media"
import { Button } from "@/ui/feedback/button"
import { AnilistIcon } from "@/ui/media/anilist-icon"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"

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
                    label="Open on AniList"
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
                label="Custom source"
                icon={<Puzzle />}
                onClick={() => router.push(`/custom-sources?provider=${source}`)}
            />
            {sitePage && (
                <LinkButton label="Open in website" icon={<ExternalLink />} onClick={() => openTab(sitePage)} />
            )}
        </>
    )
}

function LinkButton(props: ComponentProps<typeof NamedIconButton>) {
    return <NamedIconButton intent="gray-basic" size="sm" {...props} />
}
