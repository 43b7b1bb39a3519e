import { Download, Trash2 } from "lucide-react"
import { useDeleteAutoDownloaderItem } from "@/core/api/auto-downloader"
import { useTorrentClientAddMagnetFromRule } from "@/core/api/torrent-client"
import { openTab } from "@/core/browser/open-tab"
import { toWebAddress } from "@/core/browser/web-address"
import type { AutoDownloaderItem } from "@/core/records/auto-downloader"
import { useAnilistAnimeMediaList } from "@/core/state/anilist-anime-collection"
import { useServerStatus } from "@/core/state/server-status"
import { useMediaPreviewModal } from "@/entry/preview/media-preview-modal-state"
import { BUTTON_STYLES, Button } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { languageOf } from "@/ui/media/media-text"
import { TovImage } from "@/ui/media/tov-image"
import { AppLink } from "@/ui/navigation/app-link"
import { QueuedItemState } from "./queued-item-state"

export function AutoDownloaderQueueRow({ item }: { item: AutoDownloaderItem }) {
    const { mutate: download, isPending: isDownloading } = useTorrentClientAddMagnetFromRule()
    const { mutate: remove, isPending: isRemoving } = useDeleteAutoDownloaderItem()
    const usesDebrid = useServerStatus()?.settings?.autoDownloader?.useDebrid
    const { id = 0, ruleId = 0, magnet = "", downloaded } = item
    return (
        <li className="flex flex-col gap-3 px-4 py-3 transition-colors hover:bg-subtle md:flex-row md:items-center md:gap-4 md:px-5">
            <div className="flex min-w-0 grow items-start gap-3 md:gap-4">
                <AnimeCover mediaId={item.mediaId ?? 0} />
                <div className="min-w-0 space-y-0.5">
                    <TorrentName item={item} />
                    <QueuedItemState item={item} />
                </div>
            </div>
            <div className="flex shrink-0 gap-2 pl-13 md:pl-0">
                {!downloaded &&
                    (usesDebrid ? (
                        <DebridLink disabled={isRemoving} />
                    ) : (
                        <Button
                            intent="white-subtle"
                            size="sm"
                            leftIcon={<Download />}
                            loading={isDownloading}
                            disabled={isRemoving}
                            onClick={() =>
                                download({ magnetUrl: magnet ?? "", ruleId: ruleId ?? 0, queuedItemId: id ?? 0 })
                            }
                        >
                            Download
                        </Button>
                    ))}
                <Button
                    intent="alert-subtle"
                    size="sm"
                    leftIcon={<Trash2 />}
                    loading={isRemoving}
                    disabled={isDownloading}
                    onClick={() => remove({ id: id ?? 0 })}
                >
                    Remove
                </Button>
            </div>
        </li>
    )
}

function AnimeCover({ mediaId }: { mediaId: number }) {
    const media = useAnilistAnimeMediaList()?.find(({ id }) => id === mediaId)
    const { setPreviewModalMediaId } = useMediaPreviewModal()
    return (
        <button
            type="button"
            aria-label={`Preview ${media?.title?.userPreferred ?? "anime"}`}
            onClick={() => setPreviewModalMediaId(mediaId, "anime")}
            className="picture-edge relative size-10 shrink-0 cursor-pointer overflow-hidden rounded-full bg-subtle focus-ring"
        >
            <TovImage
                src={media?.coverImage?.medium || "/no-cover.png"}
                alt=""
                fill
                className="object-cover object-center"
            />
        </button>
    )
}

function TorrentName({ item: { torrentName, link } }: { item: AutoDownloaderItem }) {
    const page = toWebAddress(link)
    const look = "wrap-anywhere text-left font-semibold text-sm leading-5"
    if (!page) {
        return (
            <p lang={languageOf(torrentName)} className={look}>
                {torrentName}
            </p>
        )
    }
    return (
        <button
            type="button"
            lang={languageOf(torrentName)}
            onClick={() => openTab(page)}
            className={cn(look, "cursor-pointer rounded-xs underline-offset-4 focus-ring hover:underline")}
        >
            {torrentName}
        </button>
    )
}

function DebridLink({ disabled }: { disabled: boolean }) {
    return (
        <AppLink
            href="/debrid"
            inert={disabled}
            className={cn(
                BUTTON_STYLES.root({ intent: "white-subtle", size: "sm" }),
                "gap-2",
                disabled && "pointer-events-none opacity-50",
            )}
        >
            <Download aria-hidden="true" className="size-4" />
            Download
        </AppLink>
    )
}
