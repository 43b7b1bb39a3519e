import { ExternalLink } from "lucide-react"
import { pathUtils } from "@/core/browser/file-paths"
import type { UnknownGroup } from "@/core/records/library-collection"
import type { LocalFile } from "@/core/records/local-file"
import { useMediaPreviewModal } from "@/entry/preview/media-preview-modal-state"
import { Button } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { VirtualList } from "@/ui/layout/virtual-list"
import { sortByEpisode } from "./files-by-episode"

export interface UnknownGroupSectionProps {
    group: UnknownGroup
    /** User-facing name of the collection to which the media can be added. */
    destination: string
    isAdding: boolean
    isUnmatching: boolean
    onAdd: (mediaId: number) => void
    onUnmatch: (mediaId: number) => void
}

export function UnknownGroupSection({
    group,
    destination,
    isAdding,
    isUnmatching,
    onAdd,
    onUnmatch,
}: UnknownGroupSectionProps) {
    const { setPreviewModalMediaId } = useMediaPreviewModal()
    const mediaId = group.mediaId ?? 0
    return (
        <section className="space-y-3 py-5">
            <div className="flex flex-wrap items-center gap-2">
                <h3 className="grow font-semibold text-lg leading-6 max-sm:w-full">
                    Matched to{" "}
                    <button
                        type="button"
                        className="inline-flex cursor-pointer items-center gap-1 rounded-xs tabular-nums underline underline-offset-4 transition-colors focus-ring hover:text-brand"
                        onClick={() => setPreviewModalMediaId(mediaId, "anime")}
                    >
                        {mediaId}
                        <ExternalLink aria-hidden="true" className="size-4" />
                    </button>
                </h3>
                <Button size="sm" rounded intent="primary-subtle" disabled={isAdding} onClick={() => onAdd(mediaId)}>
                    Add to {destination}
                </Button>
                <Button
                    size="sm"
                    rounded
                    intent="warning-subtle"
                    disabled={isUnmatching}
                    onClick={() => onUnmatch(mediaId)}
                >
                    Unmatch
                </Button>
            </div>
            <VirtualList
                items={sortByEpisode(group.localFiles)}
                usualRowHeight={32}
                className="max-h-52 select-text rounded-lg border text-sm"
            >
                {(file, index) => <FileLine file={file} isShaded={index % 2 === 1} />}
            </VirtualList>
        </section>
    )
}

function FileLine({ file: { path, parsedInfo }, isShaded }: { file: LocalFile; isShaded: boolean }) {
    return (
        <p className={cn("wrap-anywhere px-3 py-1.5", isShaded && "bg-subtle")}>
            <span className="text-muted">{pathUtils.join(pathUtils.dirname(path), "/")}</span>
            {parsedInfo?.original || pathUtils.basename(path)}
        </p>
    )
}
