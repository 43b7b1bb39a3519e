import { useAtom, useStore } from "jotai"
import { useLayoutEffect, useState } from "react"
import { createLogger } from "@/core/browser/logger"
import { getEntryAddress } from "@/core/navigation/entry-address"
import { useRouter, useSearchParams } from "@/core/navigation/router"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { onlinestreamEpisodeNumberAtom } from "@/core/state/onlinestream-preferences"
import { useWatchPartySession } from "@/playback/covena/covena-state"
import { isBuiltInPlayerOpenAtom } from "@/playback/streams/stream-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { getProgressNumber, type NumberedOnlineEpisode } from "./numbered-episode"

const log = createLogger("ONLINESTREAM")

/**
 * Returns the episode to play. Until the user selects one, this is the episode in the URL or else the next one to
 * watch.
 */
export function useEpisodeChoice({ mediaId, listData }: AnimeEntry, listed: NumberedOnlineEpisode[]) {
    const [selected, selectEpisode] = useAtom(onlinestreamEpisodeNumberAtom)
    const addressed = readEpisodeNumber(useSearchParams().get("episode"))
    const { isPeer } = useWatchPartySession()
    const { replace } = useRouter()
    const store = useStore()
    // Don't select an episode automatically while the built-in player is open, because playing it here would end the
    // other video.
    const [isLeftToUser, setLeftToUser] = useState(() => store.get(isBuiltInPlayerOpenAtom))
    const [first, setFirst] = useState(addressed)
    // Select an episode automatically only once, so that another provider's list doesn't change the selection.
    if (first === null && !isLeftToUser && listed.length > 0 && !isPeer) {
        const find = (progressNumber: number) => listed.find((episode) => getProgressNumber(episode) === progressNumber)
        setFirst((find((listData?.progress ?? 0) + 1) ?? find(1) ?? listed[0])?.number ?? 1)
    }

    useLayoutEffect(() => {
        if (first === null) return
        log.info("Setting episode number to", first)
        selectEpisode((current) => current ?? first)
    }, [first, selectEpisode])
    useLayoutEffect(() => {
        if (addressed !== null) selectEpisode(addressed)
    }, [addressed, selectEpisode])
    useLayoutEffect(() => () => selectEpisode(null), [selectEpisode])

    const episodeNumber = selected ?? first
    return {
        episodeNumber,
        isAwaitingChoice: isLeftToUser && episodeNumber === null,
        playFirstEpisode: () => setLeftToUser(false),
        selectEpisode,
        addressedEpisode: addressed,
        /** Removes the episode from the URL. Call this when it plays, so that a reload doesn't start it again. */
        cleanAddress: useLatestCallback(() => {
            if (addressed !== null) replace(getEntryAddress("anime", mediaId), { scroll: false })
        }),
    }
}

function readEpisodeNumber(text: string | null): number | null {
    return text && /^\d+$/.test(text) ? Number(text) : null
}
