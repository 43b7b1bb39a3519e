import { useAtom } from "jotai"
import { ArrowLeft, X } from "lucide-react"
import { useLayoutEffect, useRef, useState } from "react"
import { useHistoryEntryKey } from "@/core/navigation/history-entry"
import { IconButton } from "@/ui/feedback/button"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { Modal } from "@/ui/overlays/modal"
import { AnimePreview } from "./anime-preview"
import { MangaPreview } from "./manga-preview"
import { type MediaPreviewTarget, mediaPreviewModalAtom } from "./media-preview-modal-state"

export function MediaPreviewModal() {
    const [target, setTarget] = useAtom(mediaPreviewModalAtom)
    const previous = usePreviousTarget(target)
    const historyEntry = useHistoryEntryKey()

    // Close the preview after any navigation, even if only the URL parameters of the page below change.
    useUpdateEffect(() => setTarget(undefined), [historyEntry])

    // Scroll to the top when the preview shows another anime or manga.
    const controls = useRef<HTMLDivElement>(null)
    useLayoutEffect(() => {
        if (target) controls.current?.scrollIntoView({ block: "center", behavior: "instant" })
    }, [target])

    return (
        <Modal
            open={!!target}
            onOpenChange={(isOpen) => {
                if (!isOpen) setTarget(undefined)
            }}
            title="Preview"
            headerClass="sr-only"
            hideCloseButton
            overlayClass="bg-gray-950/70"
            contentClass="max-w-7xl gap-0 overflow-hidden bg-background bg-none p-0"
        >
            <div ref={controls} className="absolute top-4 right-4 z-10 flex gap-2">
                {previous && previous.mediaId !== target?.mediaId && (
                    <IconButton
                        aria-label="Back to the last preview"
                        intent="white-subtle"
                        size="sm"
                        rounded
                        icon={<ArrowLeft />}
                        className="on-picture"
                        onClick={() => setTarget(previous)}
                    />
                )}
                <IconButton
                    aria-label="Close"
                    intent="alert"
                    size="sm"
                    rounded
                    icon={<X />}
                    onClick={() => setTarget(undefined)}
                />
            </div>
            {target?.type === "anime" && <AnimePreview key={target.mediaId} mediaId={target.mediaId} />}
            {target?.type === "manga" && <MangaPreview key={target.mediaId} mediaId={target.mediaId} />}
        </Modal>
    )
}

/** Returns the media that the preview showed before `target`. Undefined for the first media after the preview opens. */
function usePreviousTarget(target: MediaPreviewTarget | undefined): MediaPreviewTarget | undefined {
    const [latest, setLatest] = useState<{ target?: MediaPreviewTarget; previous?: MediaPreviewTarget }>({ target })
    if (latest.target !== target) setLatest({ target, previous: latest.target })
    return latest.previous
}
