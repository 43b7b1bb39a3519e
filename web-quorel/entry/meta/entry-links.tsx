/*
 * Renders a row of buttons that lead from a media entry to pages about it. The media's ID decides
 * which buttons appear: media from a custom source gets a button for that source inside the app
 * and, if it has a usable address, one for its website, while other media gets a button for
 * AniList. Pages inside the app open through the router, and websites through `openTab`. The
 * caller's children follow in the same row.
 */
import { ExternalLink, Puzzle } from "lucide-react"
import type { ComponentProps, ReactNode } from "react"
import { openTab } from "@/core/browser/open-tab"
import { toWebAddress } from "@/core/browser/web-address"
import { useRouter } from "@/core/navigation/router"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import {
    getCustomSourceProviderId,
    getCustomSourceSiteUrl,
    isCustomSourceMediaId,
} from "@/entry/media/custom-source-media"
import { getAnilistPage } from "@/entry/media/media-web-pages"
import { AnilistIcon } from "@/ui/media/anilist-icon"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"

interface EntryLinksProps {
    media: AnimeMedia | MangaMedia
    type: EntryType
    /** Additional links, displayed after the others. */
    children?: ReactNode
}

/** Links to the media's AniList page or, for media from a custom source, to that source and its website. */
export function EntryLinks({ media, type, children }: EntryLinksProps) {
    // The attribute's name contains the type, and JSX has no syntax for a computed attribute name,
    // so it is spread in from an object.
    return (
        <div
            {...{ [`data-${type}-meta-section-buttons-container`]: true }}
            className="flex flex-wrap items-center justify-center gap-1 lg:justify-start"
        >
            {isCustomSourceMediaId(media.id) ? (
                <CustomSourceLinks media={media} />
            ) : (
                <LinkButton
                    label="Open on AniList"
                    icon={<AnilistIcon />}
                    onClick={() => openTab(getAnilistPage(type, media.id))}
                />
            )}
            {children}
        </div>
    )
}

function CustomSourceLinks({ media }: Pick<EntryLinksProps, "media">) {
    const router = useRouter()
    // A falsy result hides the website button, so `openTab` isn't called without an address.
    const sitePage = toWebAddress(getCustomSourceSiteUrl(media))
    // The ID becomes a query value, so it is encoded: `a&b` turns into `a%26b` and stays one
    // parameter. Without an ID, the page opens with an empty `provider`.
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

/**
 * The spread comes last, so a caller can override the default `intent` and `size`.
 */
function LinkButton(props: ComponentProps<typeof NamedIconButton>) {
    return <NamedIconButton intent="gray-basic" size="sm" {...props} />
}
