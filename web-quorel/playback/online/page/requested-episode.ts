import type { OnlineStreamEpisode } from "@/core/records/onlinestream"
import type { EpisodeRequest } from "@/playback/navigation/episode-navigation-state"

/** Returns the number of the episode that the player requests, or undefined if the provider doesn't have it. */
export function findRequestedNumber(
    episodes: OnlineStreamEpisode[],
    current: number,
    request: EpisodeRequest,
): number | undefined {
    const steps: { [request: string]: number } = { next: 1, previous: -1 }
    const step = steps[request]
    const found = episodes.find(({ number, metadata }) =>
        step === undefined ? metadata?.aniDBEpisode === request : number === current + step,
    )
    return found?.number ?? undefined
}
