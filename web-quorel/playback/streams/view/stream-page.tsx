/*
 * Shows one anime's episodes for streaming, from torrents or through a debrid service depending on
 * `kind`. Two exported pages wrap the same component, which fetches the episode collection by
 * media ID and hands it to an inner component once there is something to show. There, the
 * auto-select state and the previous torrent are read first, because the play function is built
 * from both. That function then serves the command palette, clicks in the list and the automatic
 * start on mount.
 */
import type { ReactNode } from "react"
import { useGetAnimeEpisodeCollection } from "@/core/api/anime"
import type { AnimeEntry, AnimeEpisodeCollection } from "@/core/records/anime-entry"
import { ENTRY_VIEW_FADE } from "@/entry/page/entry-view-fade"
import { RequestContent } from "@/ui/feedback/request-content"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { STREAM_KINDS, type StreamKind } from "../stream-kinds"
import { StreamChoices } from "./stream-choices"
import { StreamPageSkeleton } from "./stream-page-skeleton"
import { StreamingEpisodeList } from "./streaming-episode-list"
import { useAutoSelect } from "./use-auto-select"
import { usePlayStreamedEpisode } from "./use-play-streamed-episode"
import { usePreviousTorrent } from "./use-previous-torrent"
import { useStreamEpisodeCommands } from "./use-stream-episode-commands"

/**
 * Stands in for a missing collection. Its `episodes` is undefined, so the list shows its empty
 * note, and the shared object keeps the same identity between renders.
 */
const NO_EPISODES: AnimeEpisodeCollection = {}

interface StreamPageProps {
    entry: AnimeEntry
    /**
     * Placed below the episode list, or directly under the error message if the episodes fail to
     * load, because the list that normally renders it isn't mounted then.
     */
    bottomSection?: ReactNode
}

export function TorrentStreamPage(props: StreamPageProps) {
    return (
        <PageWrapper {...ENTRY_VIEW_FADE} data-anime-entry-page-torrent-stream-view className="pt-8">
            <StreamPage {...props} kind="torrent" />
        </PageWrapper>
    )
}

export function DebridStreamPage(props: StreamPageProps) {
    return (
        <PageWrapper {...ENTRY_VIEW_FADE} data-anime-entry-page-debrid-stream-view className="pt-8">
            <StreamPage {...props} kind="debrid" />
        </PageWrapper>
    )
}

function StreamPage({ kind, entry, bottomSection }: StreamPageProps & { kind: StreamKind }) {
    // The hook has to stay above the early return, since React needs the same hooks in the same
    // order on each render.
    const request = useGetAnimeEpisodeCollection(entry.mediaId)
    if (!entry.media) return null
    return (
        <>
            <RequestContent
                request={request}
                placeholder={<StreamPageSkeleton />}
                title="The episodes could not be loaded"
                className="mb-10"
            >
                {(collection) => (
                    <StreamedEpisodes
                        kind={kind}
                        entry={entry}
                        collection={collection ?? NO_EPISODES}
                        bottomSection={bottomSection}
                    />
                )}
            </RequestContent>
            {request.isLoadingError && bottomSection}
        </>
    )
}

/**
 * A component of its own, so that its hooks can rely on a collection that is never null.
 */
function StreamedEpisodes({
    kind,
    entry,
    collection,
    bottomSection,
}: StreamPageProps & { kind: StreamKind; collection: AnimeEpisodeCollection }) {
    // This object and `previous` go both to the choices above the list and into the play function,
    // so a change made there applies to the next episode that is started.
    const autoSelect = useAutoSelect(kind, collection)
    const previous = usePreviousTorrent(entry.mediaId)
    const { play, playExternally } = usePlayStreamedEpisode({
        kind,
        entry,
        episodes: collection.episodes,
        isServerChoosing: autoSelect.isOn,
        previous: previous.history,
    })
    useStreamEpisodeCommands(kind, entry, collection.episodes, play)

    // Attribute names can't be computed in JSX, hence the spread objects below. For `debrid` the
    // marker is `data-debrid-stream-page`.
    const marker = `data-${kind}-stream-page`
    return (
        <div {...{ [marker]: true }} className="space-y-6">
            <div {...{ [`${marker}-content-actions-container`]: true }}>
                <StreamChoices kind={kind} autoSelect={autoSelect} previous={previous} />
            </div>
            {collection.hasMappingError && (
                <p {...{ [`${marker}-no-metadata-message-container`]: true }} className="text-muted text-sm">
                    No metadata info available for this anime. You may need to manually select the file to stream.
                </p>
            )}
            <StreamingEpisodeList
                entry={entry}
                episodeCollection={collection}
                contextType={STREAM_KINDS[kind].autoplayType}
                onEpisodeClick={play}
                onPlayNextEpisodeOnMount={play}
                onPlayExternallyEpisodeClick={playExternally}
                bottomSection={bottomSection}
            />
        </div>
    )
}
