/*
 * Turns a torrent, its description and the metadata parsed from its name into a
 * `TorrentPreviewItem` with a row of details and the name's badges. It holds no state: the parent
 * passes the selection and receives the clicked torrent. Details without a value are left out one
 * by one, so a provider that reports little just gets a shorter row.
 */
import { CalendarDays } from "lucide-react"

import type { AnimeMedia } from "@/core/records/anime-media"
import type { AnimeTorrent, ParsedTorrentName } from "@/core/records/torrent"
import { formatRelativeTime } from "@/ui/dates/format-relative-time"
import { Badge } from "@/ui/feedback/badge"
import { getMediaPicture, type ResultDescription } from "./result-description"
import { TorrentNameMetadataBadges, TorrentSeedersBadge } from "./torrent-badges"
import { TorrentPreviewItem } from "./torrent-preview-item"

export interface TorrentResultItemProps {
    torrent: AnimeTorrent
    description: ResultDescription
    /**
     * Needed only for the fallback picture, which stays visible even if `isSpoiler` hides the
     * episode's image.
     */
    media: AnimeMedia
    /**
     * Supplies the badges for the name's terms, and the resolution if the torrent itself has none.
     */
    metadata?: ParsedTorrentName | null
    /** True if the debrid service already has the torrent's files. */
    debridCached: boolean
    isSelected: boolean
    /**
     * Receives the torrent, so the parent can use the same handler for several items.
     */
    onClick: (torrent: AnimeTorrent) => void
    /** The provider's name. Only set if it should be shown. */
    extensionName?: string | null
    /** If true, hides images of episodes, because they may contain spoilers. */
    isSpoiler: boolean
}

/** A torrent that the user can select in the torrent search. */
export function TorrentResultItem({
    torrent,
    description,
    media,
    metadata,
    debridCached,
    isSelected,
    onClick,
    extensionName,
    isSpoiler,
}: TorrentResultItemProps) {
    // `size` only decides whether `formattedSize` is shown. It is converted with `!!` below,
    // because React would print a bare 0.
    const { size, formattedSize, date, seeders, isBestRelease, resolution } = torrent
    // `description` has to be spread first, so that the `image` after it can replace its own with
    // undefined for spoilers. `||` also skips an empty resolution: with "" on the torrent and
    // "1080p" in the metadata, the badge shows "1080p".
    return (
        <TorrentPreviewItem
            {...description}
            image={isSpoiler ? undefined : description.image}
            fallbackImage={getMediaPicture(media)}
            torrentName={torrent.name}
            link={torrent.link}
            isBestRelease={isBestRelease ?? false}
            resolution={resolution || metadata?.video_resolution}
            debridCached={debridCached}
            isSelected={isSelected}
            onClick={() => onClick(torrent)}
        >
            <div className="flex grow flex-wrap items-center gap-x-3 gap-y-1 text-muted-highlight text-xs">
                {isBestRelease && (
                    <Badge size="sm" intent="success">
                        Highest quality
                    </Badge>
                )}
                <TorrentSeedersBadge seeders={seeders} />
                {!!size && <span className="tabular-nums">{formattedSize}</span>}
                {date && (
                    <span className="flex items-center gap-1">
                        <CalendarDays aria-hidden="true" className="size-3.5" />
                        {formatRelativeTime(date)}
                    </span>
                )}
                {extensionName && <span className="ml-auto font-semibold">{extensionName}</span>}
            </div>
            <TorrentNameMetadataBadges metadata={metadata} />
        </TorrentPreviewItem>
    )
}
