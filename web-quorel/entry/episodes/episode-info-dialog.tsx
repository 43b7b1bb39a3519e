import { Info, TriangleAlert } from "lucide-react"
import type { ReactNode } from "react"
import { IconButton } from "@/ui/feedback/button"
import { Separator } from "@/ui/layout/separator"
import { languageOf, withApostrophes } from "@/ui/media/media-text"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"
import { TovImage } from "@/ui/media/tov-image"
import { PopoverOrModal } from "@/ui/overlays/popover-or-modal"

interface EpisodeInfoDialogProps {
    title?: string | null
    image?: string | null
    episodeTitle?: string | null
    /** Text with the air date and length. */
    airing?: string
    summary?: string | null
    /** True if the episode could not be identified. */
    isInvalid?: boolean | null
    filename?: string | null
    /** Displayed below the other details. */
    children?: ReactNode
}

/** A small button that opens an episode's details. */
export function EpisodeInfoDialog({
    title,
    image,
    episodeTitle,
    airing,
    summary,
    isInvalid = false,
    filename,
    children,
}: EpisodeInfoDialogProps) {
    return (
        <PopoverOrModal
            data-media-episode-info-modal
            title={title || "Episode"}
            popoverClass="relative w-fit min-w-100 max-w-xl"
            trigger={
                <IconButton
                    aria-label="Episode details"
                    intent="gray-basic"
                    size="xs"
                    icon={<Info />}
                    className="opacity-30 hover:opacity-100 focus-visible:opacity-100"
                />
            }
        >
            {image && (
                <div
                    data-media-episode-info-modal-image-container
                    className="absolute inset-x-0 top-0 -z-1 h-32 overflow-hidden rounded-t-[inherit] mask-b-from-20%"
                >
                    <TovImage
                        data-media-episode-info-modal-image
                        src={image}
                        alt=""
                        fill
                        priority
                        placeholder={shimmerPlaceholder(700, 475)}
                        className="object-cover object-center opacity-30"
                    />
                    <div
                        data-media-episode-info-modal-image-gradient
                        className="absolute inset-0 bg-linear-to-t from-paper/60 to-transparent"
                    />
                </div>
            )}
            <div data-media-episode-info-modal-content className="space-y-4">
                <p
                    data-media-episode-info-modal-content-title
                    lang={languageOf(episodeTitle)}
                    className="line-clamp-2 font-semibold text-lg leading-6"
                >
                    {withApostrophes(episodeTitle)}
                    {isInvalid && (
                        <TriangleAlert aria-label="Unidentified" className="ml-2 inline size-4 text-danger" />
                    )}
                </p>
                {airing && <p className="text-muted text-sm tabular-nums">{airing}</p>}
                <p lang={languageOf(summary)} className="text-muted-highlight text-sm">
                    {withApostrophes(summary) || "No summary"}
                </p>
                {filename && (
                    <>
                        <Separator />
                        <p className="line-clamp-2 break-all text-muted text-sm">{filename}</p>
                    </>
                )}
                {children}
            </div>
        </PopoverOrModal>
    )
}

export function describeAiring(airDate: string | null | undefined, length: number | null | undefined): string {
    return `${airDate || "Unknown airing date"} - ${length || "N/A"} minutes`
}
