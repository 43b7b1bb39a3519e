/*
 * Shows a spinner until the tab's episodes have arrived, then passes them to the streaming episode
 * list.
 */
import type { ReactNode } from "react"
import type { AnimeEntry, AnimeEntryEpisode, AnimeEpisodeCollection } from "@/core/records/anime-entry"
import { StreamingEpisodeList } from "@/playback/streams/view/streaming-episode-list"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import type { PluginEpisodeTab } from "./plugin-episode-tab-state"

export interface PluginEpisodeTabViewProps {
    entry: AnimeEntry
    tab: PluginEpisodeTab
    /** Undefined until the plugin has sent the episodes. */
    episodeCollection?: AnimeEpisodeCollection
    bottomSection: ReactNode
    /**
     * Used for a click on an episode and also for the next episode that the list plays on mount,
     * so both take the same path to the plugin.
     */
    onSelectEpisode: (episode: AnimeEntryEpisode) => void
}

/** Shows the episodes that a plugin provides for an anime. */
export function PluginEpisodeTabView({
    entry,
    tab,
    episodeCollection,
    bottomSection,
    onSelectEpisode,
}: PluginEpisodeTabViewProps) {
    // A collection without episodes is still an object, so it goes on to the list and doesn't
    // leave the spinner running.
    if (!episodeCollection) return <LoadingSpinner />
    return (
        <div className="pt-10">
            <StreamingEpisodeList
                entry={entry}
                episodeCollection={episodeCollection}
                contextType={`episodeTab:${tab.extensionId}`}
                onEpisodeClick={onSelectEpisode}
                onPlayNextEpisodeOnMount={onSelectEpisode}
                bottomSection={bottomSection}
            />
        </div>
    )
}
