import type { AnimeEntry } from "@/core/records/anime-entry"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { RequestContent } from "@/ui/feedback/request-content"
import { OnlineStreamPlayer } from "./online-stream-player"
import { StreamSourceSelects } from "./stream-source-selects"
import type { OnlineStream } from "./use-online-stream"

const ERROR_LOOK = "mt-0 size-full justify-center bg-paper p-4"

/** Shows the player, or the reason why nothing can be played. */
export function OnlineStreamPlayerArea({ entry, page }: { entry: AnimeEntry; page: OnlineStream }) {
    if (!page.provider && !page.providerRequest.isLoading) {
        return (
            <RequestContent
                request={page.providerRequest}
                title="Provider error"
                explanation="Could not fetch the list of providers."
                className={ERROR_LOOK}
            >
                {() => (
                    <LuffyError title="No provider selected" className={ERROR_LOOK}>
                        <div className="flex flex-wrap items-center justify-center gap-2">
                            <StreamSourceSelects mediaId={entry.mediaId ?? 0} page={page} />
                        </div>
                    </LuffyError>
                )}
            </RequestContent>
        )
    }
    if (page.list.isLoadingError) {
        return (
            <LuffyError
                title="Provider error"
                className={ERROR_LOOK}
                reset={page.failover.retry}
                isResetting={page.list.isFetching}
            >
                Could not fetch episode list from provider.
            </LuffyError>
        )
    }
    // While the list reloads, for example after a manual match, it's unknown whether the provider has episodes.
    const hasNoEpisodes = page.list.data !== undefined && !page.list.isFetching && page.episodes.length === 0
    const isUnderWay = page.episodeNumber !== null || page.failover.isTrying
    if (hasNoEpisodes && !isUnderWay && page.playbackError === null) {
        return (
            <LuffyError title="No episodes found" className={ERROR_LOOK}>
                Another provider or a manual match may help.
            </LuffyError>
        )
    }
    if (page.isAwaitingChoice) {
        return <EmptyNote className="grid size-full place-items-center">Choose an episode to play it here</EmptyNote>
    }
    return <OnlineStreamPlayer entry={entry} page={page} />
}
