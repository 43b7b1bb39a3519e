import { useAtom } from "jotai"
import { useLayoutEffect, useState } from "react"
import type { AnimeEpisodeCollection } from "@/core/records/anime-entry"
import { useServerStatus } from "@/core/state/server-status"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { STREAM_KINDS, type StreamKind } from "../stream-kinds"

export interface AutoSelect {
    isOn: boolean
    turn: (isOn: boolean) => void
}

/**
 * Returns whether the server selects the torrents, and a function to change that. The initial value comes from the
 * settings, but is always false for an anime without episode metadata.
 */
export function useAutoSelect(kind: StreamKind, collection: AnimeEpisodeCollection): AutoSelect {
    const { torrentstreamSettings, debridSettings } = useServerStatus() ?? {}
    const setting = kind === "torrent" ? torrentstreamSettings?.autoSelect : debridSettings?.streamAutoSelect
    const [isOn, setOn] = useState(false)
    const [isStillOn, setStillOn] = useAtom(STREAM_KINDS[kind].autoSelectAtom)

    const turn = useLatestCallback((isOn: boolean) => {
        setOn(isOn)
        setStillOn(isOn)
    })
    // Don't run this after each refetch of the episodes, because that would undo the user's choice.
    const isOnByDefault = !collection.hasMappingError && !!setting
    useLayoutEffect(() => turn(isOnByDefault), [turn, isOnByDefault])

    // After a failed start, auto-select turns off for torrent streams, so that the user selects the next torrent. For
    // debrid streams it stays on.
    return { isOn: kind === "torrent" ? isStillOn : isOn, turn }
}
