import { Trash2 } from "lucide-react"
import type { TorrentClientActionRequest } from "@/core/records/torrent-client"
import { Button } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { VirtualList } from "@/ui/layout/virtual-list"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"

export interface TrackersTabProps {
    hash: string
    trackers: string[]
    /** The tracker URL that the user is typing. */
    draft: string
    onDraftChange: (draft: string) => void
    isPending: boolean
    perform: (request: TorrentClientActionRequest) => void
}

export function TrackersTab({ hash, trackers, draft, onDraftChange, isPending, perform }: TrackersTabProps) {
    return (
        <div className="space-y-4">
            <form
                className="flex gap-2"
                onSubmit={(event) => {
                    event.preventDefault()
                    perform({ action: "add-tracker", hash, tracker: draft })
                    onDraftChange("")
                }}
            >
                <TextInput
                    aria-label="Announce address"
                    placeholder="https://tracker.example/announce"
                    value={draft}
                    onValueChange={onDraftChange}
                />
                <Button type="submit" size="lg" intent="gray-subtle" disabled={!draft || isPending}>
                    Add
                </Button>
            </form>
            {trackers.length ? (
                <VirtualList items={trackers} usualRowHeight={41} className="max-h-80">
                    {(tracker) => (
                        <div className="flex items-center gap-3 border-b py-1">
                            <span className="wrap-anywhere min-w-0 flex-1 text-sm">{tracker}</span>
                            <NamedIconButton
                                label="Remove tracker"
                                size="sm"
                                intent="alert-basic"
                                icon={<Trash2 className="size-4" />}
                                disabled={isPending}
                                onClick={() => perform({ action: "remove-tracker", hash, tracker })}
                            />
                        </div>
                    )}
                </VirtualList>
            ) : (
                <p className="py-8 text-center text-muted text-sm">No trackers are listed.</p>
            )}
        </div>
    )
}
