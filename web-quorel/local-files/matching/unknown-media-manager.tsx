import { Plus } from "lucide-react"
import { useAddUnknownMedia } from "@/core/api/anime-collection"
import { useSubmitAnimeEntryBulkAction } from "@/core/api/file-matching"
import { success } from "@/core/api/success-steps"
import type { UnknownGroup } from "@/core/records/library-collection"
import { Button } from "@/ui/feedback/button"
import { Drawer } from "@/ui/overlays/drawer"
import { unknownMediaManagerOpenAtom } from "./manager-state"
import { UnknownGroupSection } from "./unknown-group-section"
import { useGroupsDrawer } from "./use-groups-drawer"
import { useHasCustomSources } from "./use-has-custom-sources"

export interface UnknownMediaManagerProps {
    unknownGroups: UnknownGroup[]
    /** Called after media were added or unmatched. */
    onActionComplete?: () => void
}

/** A drawer with the files that the library hides, because their anime is in none of the user's lists. */
export function UnknownMediaManager({ unknownGroups, onActionComplete }: UnknownMediaManagerProps) {
    const { isOpen, close, shownGroups } = useGroupsDrawer(unknownMediaManagerOpenAtom, unknownGroups)

    const adding = useAddUnknownMedia()
    const unmatching = useSubmitAnimeEntryBulkAction(undefined, success("Media unmatched"))
    const add = (mediaIds: number[]) => adding.mutate({ mediaIds }, { onSuccess: onActionComplete })
    const unmatch = (mediaId: number) =>
        unmatching.mutate({ mediaId, action: "unmatch" }, { onSuccess: onActionComplete })

    const hasCustomSources = useHasCustomSources()
    const destination = hasCustomSources ? "collection" : "AniList"

    return (
        <Drawer
            data-unknown-media-manager-drawer
            title="Hidden Media"
            size="xl"
            open={isOpen}
            onOpenChange={() => {
                if (!adding.isPending) close()
            }}
        >
            <p className="text-muted-highlight text-sm">
                {describeGroups(shownGroups.length, hasCustomSources)}
                <br />
                Add the media to be able to see entries in your library or unmatch them if incorrect.
            </p>
            <Button
                contentWidth
                leftIcon={<Plus />}
                loading={adding.isPending}
                disabled={unmatching.isPending}
                onClick={() => add(shownGroups.map(({ mediaId }) => mediaId ?? 0))}
            >
                Add all to {destination}
            </Button>
            <div className="divide-y">
                {shownGroups.map((group) => (
                    <UnknownGroupSection
                        key={group.mediaId}
                        group={group}
                        destination={destination}
                        isAdding={adding.isPending}
                        isUnmatching={unmatching.isPending}
                        onAdd={(mediaId) => add([mediaId])}
                        onUnmatch={unmatch}
                    />
                ))}
            </div>
        </Drawer>
    )
}

function describeGroups(count: number, hasCustomSources: boolean): string {
    const matched = count === 1 ? "1 group to a series that is" : `${count} groups to series that are`
    return `Tovarin matched ${matched} absent from your ${hasCustomSources ? "" : "AniList "}collection.`
}
