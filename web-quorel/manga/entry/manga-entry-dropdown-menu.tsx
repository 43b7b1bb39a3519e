import { BookOpen, Copy, EllipsisVertical, ExternalLink, Globe, ListVideo } from "lucide-react"
import { openTab } from "@/core/browser/open-tab"
import { toWebAddress } from "@/core/browser/web-address"
import type { MangaMedia } from "@/core/records/manga"
import { getCustomSourceSiteUrl, isCustomSourceMediaId } from "@/entry/media/custom-source-media"
import { getAnilistPage, getMyAnimeListPage } from "@/entry/media/media-web-pages"
import { copyMediaId, EntryMenuItem } from "@/entry/meta/entry-menu-item"
import { PluginMangaPageDropdownItems } from "@/extensions/places"
import { IconButton } from "@/ui/feedback/button"
import { DropdownMenu } from "@/ui/overlays/dropdown-menu"

export function MangaEntryDropdownMenu({ media }: { media: MangaMedia }) {
    const { id, idMal } = media
    const isCustomSource = isCustomSourceMediaId(id)
    const sitePage = isCustomSource && toWebAddress(getCustomSourceSiteUrl(media))
    return (
        <DropdownMenu
            data-manga-entry-dropdown-menu
            align="start"
            trigger={
                <IconButton
                    data-manga-entry-dropdown-menu-trigger
                    aria-label="More actions"
                    intent="gray-subtle"
                    size="md"
                    icon={<EllipsisVertical />}
                />
            }
        >
            {!isCustomSource && (
                <EntryMenuItem
                    icon={BookOpen}
                    name="Open on AniList"
                    endIcon={ExternalLink}
                    onSelect={() => openTab(getAnilistPage("manga", id))}
                />
            )}
            {!!idMal && (
                <EntryMenuItem
                    icon={ListVideo}
                    name="Open on MAL"
                    endIcon={ExternalLink}
                    onSelect={() => openTab(getMyAnimeListPage("manga", idMal))}
                />
            )}
            {sitePage && (
                <EntryMenuItem
                    icon={Globe}
                    name="Open in website"
                    endIcon={ExternalLink}
                    onSelect={() => openTab(sitePage)}
                />
            )}
            {isCustomSource && <EntryMenuItem icon={Copy} name="Copy ID" onSelect={() => void copyMediaId(id ?? 0)} />}
            <PluginMangaPageDropdownItems media={media} />
        </DropdownMenu>
    )
}
