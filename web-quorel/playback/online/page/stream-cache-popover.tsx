import { useOnlineStreamEmptyCache } from "@/core/api/onlinestream"
import { Button } from "@/ui/feedback/button"
import { PopoverOrModal } from "@/ui/overlays/popover-or-modal"

interface StreamCachePopoverProps {
    mediaId: number
    onEmptied: () => void
}

export function StreamCachePopover({ mediaId, onEmptied }: StreamCachePopoverProps) {
    const { mutate: emptyCache, isPending } = useOnlineStreamEmptyCache(onEmptied)
    return (
        <PopoverOrModal
            title="Stream"
            trigger={
                <Button size="sm" intent="gray-subtle">
                    Cache
                </Button>
            }
        >
            <div className="space-y-3">
                <p className="text-muted text-sm">Empty the cache if you are experiencing issues with the stream.</p>
                <Button size="sm" intent="alert-subtle" loading={isPending} onClick={() => emptyCache({ mediaId })}>
                    Empty stream cache
                </Button>
            </div>
        </PopoverOrModal>
    )
}
