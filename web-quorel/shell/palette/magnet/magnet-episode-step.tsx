import { useAtomValue, useSetAtom } from "jotai"
import { useMemo } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { EpisodeCommandRow } from "@/entry/episodes/episode-command-row"
import { CommandVirtualItems } from "@/ui/overlays/command-virtual-items"
import { MagnetChoices } from "./magnet-choices"
import { findEpisodes } from "./magnet-episodes"
import { goToMagnetStepAtom, magnetFlowLinkAtom, magnetFlowMediaIdAtom } from "./magnet-flow-state"
import { MagnetStep } from "./magnet-step"
import { useMagnetFlowAnime } from "./use-magnet-flow-anime"

const TEXTS = {
    loading: "Loading episodes...",
    failed: "The episodes could not be loaded.",
    empty: "No episodes found.",
}

const ROW_HEIGHT = 36

export function MagnetEpisodeStep({ text }: { text: string }) {
    const link = useAtomValue(magnetFlowLinkAtom)
    const mediaId = useAtomValue(magnetFlowMediaIdAtom)
    const move = useSetAtom(goToMagnetStepAtom)
    const { entry, episodes, isLoading, isFailed, retry } = useMagnetFlowAnime()
    const matches = useMemo(() => findEpisodes(episodes, text), [episodes, text])
    return (
        <MagnetStep heading="Select an episode" onBack={() => move({ link })}>
            <MagnetChoices
                state={isLoading ? "loading" : isFailed ? "failed" : "loaded"}
                texts={TEXTS}
                isEmpty={matches.length === 0}
                onRetry={retry}
            >
                <CommandVirtualItems
                    rows={matches}
                    getValue={getValue}
                    usualHeight={ROW_HEIGHT}
                    onSelect={({ episodeNumber }) => move({ link, mediaId, episodeNumber: episodeNumber ?? undefined })}
                >
                    {(episode) => <EpisodeCommandRow episode={episode} entry={entry} />}
                </CommandVirtualItems>
            </MagnetChoices>
        </MagnetStep>
    )
}

function getValue({ episodeNumber }: AnimeEntryEpisode): string {
    return `magnet-episode-${episodeNumber}`
}
