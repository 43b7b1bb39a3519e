import { useQuery } from "@tanstack/react-query"
import type { SkipData, SkipInterval } from "@/core/records/playback-info"
import type { Received } from "@/core/records/received"
import { sanitizeSkipData } from "../logic/chapters"

const NO_EPISODE = -1

type SkipTimesReply = Received<{ found: boolean; results: SkipInterval[] }>

/**
 * Returns the times of an episode's opening and ending, as submitted by viewers. Only the desktop application loads
 * them.
 */
export function useSkipData(malId: number | null | undefined, episodeNumber = NO_EPISODE) {
    const { data, isFetching, isError } = useQuery({
        queryKey: ["skip-data", malId, episodeNumber],
        queryFn: () => fetchSkipData(malId ?? 0, episodeNumber),
        enabled: !!malId && episodeNumber !== NO_EPISODE,
    })
    return { data, isLoading: isFetching, isError }
}

async function fetchSkipData(malId: number, episodeNumber: number): Promise<SkipData> {
    const address = await window.desktopBridge?.localServer.getSkipTimesAddress()
    if (!address) return sanitizeSkipData(null)
    const query = "types[]=ed&types[]=mixed-ed&types[]=mixed-op&types[]=op&types[]=recap&episodeLength="
    // Don't check the status: if nobody has submitted times, the service responds with an error and `found: false`.
    const reply = await fetch(`${address}/v2/skip-times/${malId}/${episodeNumber}?${query}`)
    const { found, results } = (await reply.json()) as SkipTimesReply
    if (!found || !results) return sanitizeSkipData(null)
    const find = (type: string) => results.find(({ skipType }) => skipType === type)
    return sanitizeSkipData({ op: find("op"), ed: find("ed") })
}
