/*
 * Draws a torrent as a card: background pictures, release group and resolution on the left, title,
 * name and the caller's details beside them. The content acts as one toggle button, but the
 * selection belongs to the parent, which passes `isSelected` and is told of clicks through
 * `onClick`. The button for the torrent's page is a sibling of the toggle and not its child, so
 * clicking it doesn't also change the selection. `Pictures` is drawn first and therefore lies
 * behind the content.
 */
import { BadgeCheck, ExternalLink, FileVideo, Layers } from "lucide-react"
import type { ReactNode } from "react"
import { openTab } from "@/core/browser/open-tab"
import { toWebAddress } from "@/core/browser/web-address"
import { asButton } from "@/ui/foundation/as-button"
import { cn } from "@/ui/foundation/class-names"
import { Image } from "@/ui/media/image"
import { languageOf } from "@/ui/media/media-text"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import type { ResultDescription } from "./result-description"
import { DebridInstantAvailabilityBadge, TorrentResolutionBadge } from "./torrent-badges"

/**
 * The title, release group, image and the batch and confirmed flags come from `ResultDescription`,
 * so a caller can spread a description straight into the card.
 */
interface TorrentPreviewItemProps extends ResultDescription {
    /** Background image if there is no `image`. */
    fallbackImage?: string
    /**
     * Shown on up to two lines and allowed to break anywhere, because a long name without spaces
     * would otherwise overflow the card.
     */
    torrentName?: string | null
    /** URL of the torrent's page on the provider's website. */
    link?: string | null
    /**
     * Visible only as the colour of the confirmed badge, which in turn needs both `isConfirmed`
     * and a title.
     */
    isBestRelease: boolean
    resolution?: string | null
    debridCached: boolean
    /**
     * Sets the ring, the strength of the pictures and the pressed state for assistive technology.
     */
    isSelected: boolean
    /**
     * Called whether or not the card is selected, so the parent has to decide between adding and
     * removing the torrent.
     */
    onClick: () => void
    /**
     * Details below the name. `mt-auto` pushes them to the bottom of the card when the text above
     * is short.
     */
    children: ReactNode
}

export function TorrentPreviewItem({
    title,
    releaseGroup,
    isBatch,
    isConfirmed,
    image,
    fallbackImage,
    torrentName,
    link,
    isBestRelease,
    resolution,
    debridCached,
    isSelected,
    onClick,
    children,
}: TorrentPreviewItemProps) {
    // The button that opens the page is drawn only if this yields an address. The raw `link` goes
    // no further than a data attribute.
    const page = toWebAddress(link)
    // Without `aria-pressed`, the selection would be conveyed only visually, by the ring and the
    // stronger picture.
    const toggle = { ...asButton(onClick), "aria-pressed": isSelected }
    // `isolate` keeps the `z-1` of the badge inside the card, so that it can't cover elements
    // outside. The ring of a selected card is an `after` layer, because the pictures would hide an
    // inset ring on the card itself, and it ignores the pointer so that clicks reach the content.
    return (
        <div
            data-torrent-preview-item
            data-torrent-name={torrentName}
            data-display-name={title}
            data-release-group={releaseGroup}
            data-is-batch={isBatch}
            data-is-best-release={isBestRelease}
            data-confirmed={isConfirmed}
            data-is-selected={isSelected}
            data-link={link}
            className={cn(
                "group/torrent relative isolate overflow-hidden rounded-xl border bg-background transition-colors hover:border-border-strong",
                isSelected &&
                    "after:pointer-events-none after:absolute after:inset-0 after:rounded-[inherit] after:inset-ring-2 after:inset-ring-brand",
            )}
        >
            <Pictures image={image} fallbackImage={fallbackImage} isBatch={isBatch} isSelected={isSelected} />
            <div
                {...toggle}
                data-torrent-preview-item-content
                className="relative flex cursor-pointer gap-3 rounded-xl p-3 inset-focus-ring sm:gap-4"
            >
                {isBatch && (
                    <Layers
                        aria-hidden="true"
                        className="absolute -bottom-2 -left-2 size-16 -rotate-12 text-white opacity-15"
                    />
                )}
                {debridCached && (
                    <div data-torrent-preview-item-debrid-cached-badge className="absolute top-2 left-2 z-1">
                        <DebridInstantAvailabilityBadge />
                    </div>
                )}
                <div
                    data-torrent-preview-item-release-info-container
                    className="relative flex size-24 shrink-0 flex-col items-center justify-center gap-1.5"
                >
                    {!image && !fallbackImage && !isBatch && (
                        <FileVideo aria-hidden="true" className="absolute inset-0 m-auto size-16 opacity-10" />
                    )}
                    {releaseGroup && (
                        <p
                            data-torrent-preview-item-release-group
                            className="relative max-w-full truncate font-semibold text-sm"
                        >
                            {releaseGroup}
                        </p>
                    )}
                    <TorrentResolutionBadge resolution={resolution} />
                </div>
                <div className="flex min-w-0 grow flex-col gap-1.5">
                    {title && (
                        <div className="flex items-center gap-1.5 pr-9">
                            <p
                                data-torrent-preview-item-title
                                lang={languageOf(title)}
                                className="truncate font-semibold text-[0.9375rem]"
                            >
                                {title}
                            </p>
                            {isConfirmed && (
                                <BadgeCheck
                                    role="img"
                                    aria-label="Confirmed"
                                    data-torrent-preview-item-confirmed-badge
                                    className={cn("size-4 shrink-0", isBestRelease ? "text-pink-400" : "text-muted")}
                                />
                            )}
                        </div>
                    )}
                    <p
                        data-torrent-preview-item-subtitle
                        lang={languageOf(torrentName)}
                        className={cn("line-clamp-2 break-all text-muted text-xs", !title && "pr-9")}
                    >
                        {torrentName}
                    </p>
                    <div
                        data-torrent-preview-item-subcontent
                        className="mt-auto flex flex-wrap items-center gap-x-4 gap-y-1.5"
                    >
                        {children}
                    </div>
                </div>
            </div>
            {page && (
                <div data-torrent-preview-item-actions className="absolute top-2 right-2">
                    <NamedIconButton
                        data-torrent-preview-item-open-in-browser-button
                        label="Open in browser"
                        icon={<ExternalLink />}
                        intent="gray-basic"
                        size="sm"
                        className="text-base"
                        onClick={() => openTab(page)}
                    />
                </div>
            )}
        </div>
    )
}

/**
 * Picked from the card's props, so that a changed type there carries over to the pictures.
 */
type PicturesProps = Pick<TorrentPreviewItemProps, "image" | "fallbackImage" | "isBatch" | "isSelected">

/** Background images that fade out towards the middle of the card, so that its text stays readable. */
function Pictures({ image, fallbackImage, isBatch, isSelected }: PicturesProps) {
    // The result's own image wins, and the fallback replaces it only if it is null or undefined.
    // Without either, the card has no background, and the content shows a file icon instead unless
    // the torrent is a batch.
    const picture = image ?? fallbackImage
    if (!picture) return null
    // With a higher opacity, the release group would be unreadable on a white image.
    const strength = cn(
        "object-cover transition-opacity group-hover/torrent:opacity-40",
        isSelected ? "opacity-40" : image ? "opacity-30" : "opacity-20",
    )
    // The left picture may be the fallback, but the one on the right is drawn only for batches
    // with an image of their own. Each takes up at most half of the card, so the two never
    // overlap. The empty `alt` texts mark them as decoration.
    return (
        <>
            <div
                data-torrent-preview-item-image-container
                className="absolute inset-y-0 left-0 w-50 max-w-1/2 overflow-hidden"
            >
                <Image data-torrent-preview-item-image src={picture} alt="" fill className={strength} />
                <div data-torrent-preview-item-image-end-gradient className="absolute inset-0 fade-from-r" />
            </div>
            {isBatch && image && (
                <div className="absolute inset-y-0 right-0 w-50 max-w-1/2 overflow-hidden">
                    <Image src={image} alt="" fill className={cn(strength, "opacity-20")} />
                    <div className="absolute inset-0 fade-from-l" />
                </div>
            )}
        </>
    )
}
