import { BookOpen, ScanEye } from "lucide-react"
import { getEntryAddress } from "@/core/navigation/entry-address"
import { useRouter } from "@/core/navigation/router"
import type { AnilistAiringSchedule } from "@/core/records/anilist-page"
import { TovContextMenu } from "@/entry/media/tov-context-menu"
import { useMediaPreviewModal } from "@/entry/preview/media-preview-modal-state"
import { languageOf } from "@/ui/media/media-text"
import { TovImage } from "@/ui/media/tov-image"
import { AppLink } from "@/ui/navigation/app-link"
import { ContextMenuGroup, ContextMenuItem, ContextMenuLabel, ContextMenuTrigger } from "@/ui/overlays/context-menu"
import { describeAiring } from "./airing-days"

export function AiringRow({ airing }: { airing: AnilistAiringSchedule }) {
    const { id, title, coverImage, bannerImage } = airing.media ?? {}
    const name = title?.userPreferred
    const page = getEntryAddress("anime", id)
    const router = useRouter()
    const { setPreviewModalMediaId } = useMediaPreviewModal()
    const menu = (
        <ContextMenuGroup>
            <ContextMenuLabel lang={languageOf(name)} className="truncate">
                {name}
            </ContextMenuLabel>
            <ContextMenuItem onSelect={() => setPreviewModalMediaId(id ?? 0, "anime")}>
                <ScanEye aria-hidden="true" /> Preview
            </ContextMenuItem>
            <ContextMenuItem onSelect={() => router.push(page)}>
                <BookOpen aria-hidden="true" /> Open page
            </ContextMenuItem>
        </ContextMenuGroup>
    )
    return (
        <TovContextMenu content={menu}>
            <ContextMenuTrigger asChild>
                <div className="flex items-center gap-4">
                    <div className="relative size-20 shrink-0 overflow-hidden rounded-xl picture-edge">
                        <TovImage
                            src={coverImage?.large || bannerImage || "/no-cover.png"}
                            alt=""
                            fill
                            className="object-cover"
                        />
                    </div>
                    <div className="min-w-0 space-y-1">
                        <AppLink
                            href={page}
                            lang={languageOf(name)}
                            className="line-clamp-2 rounded-sm font-semibold text-[0.9375rem] transition-colors focus-ring hover:text-white"
                        >
                            {name}
                        </AppLink>
                        <p className="text-muted text-sm tabular-nums">{describeAiring(airing)}</p>
                    </div>
                </div>
            </ContextMenuTrigger>
        </TovContextMenu>
    )
}
