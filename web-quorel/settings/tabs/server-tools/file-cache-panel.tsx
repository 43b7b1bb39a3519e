import {
    useClearFileCacheMediastreamVideoFiles,
    useGetFileCacheTotalSize,
    useRemoveFileCacheBucket,
} from "@/core/api/filecache"
import { Button } from "@/ui/feedback/button"
import { SettingsCard } from "../../settings-card"

export function FileCachePanel() {
    const { data: totalSize, mutate: showTotalSize, isPending: isCounting } = useGetFileCacheTotalSize()
    const { mutate: clearBucket, isPending: isClearingBucket } = useRemoveFileCacheBucket(() => showTotalSize())
    const { mutate: clearVideos, isPending: isClearingVideos } = useClearFileCacheMediastreamVideoFiles(() =>
        showTotalSize(),
    )
    const button = { intent: "warning-subtle", size: "sm", disabled: isClearingBucket || isClearingVideos } as const
    return (
        <>
            <div className="flex items-center gap-3">
                <Button intent="gray-subtle" size="sm" disabled={isCounting} onClick={() => showTotalSize()}>
                    Show total size
                </Button>
                {totalSize && <p className="text-sm tabular-nums">{totalSize}</p>}
            </div>
            <SettingsCard>
                <div className="flex flex-wrap gap-2">
                    <Button {...button} onClick={() => clearBucket({ bucket: "manga" })}>
                        Clear manga cache
                    </Button>
                    <Button {...button} onClick={() => clearVideos()}>
                        Clear media streaming cache
                    </Button>
                    <Button {...button} onClick={() => clearBucket({ bucket: "onlinestream" })}>
                        Clear online streaming cache
                    </Button>
                </div>
            </SettingsCard>
        </>
    )
}
