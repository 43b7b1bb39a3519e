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

/** Whether the server chooses the torrents. It can't for an anime whose episodes it doesn't know. */
export function useAutoSelect(kind: StreamKind, collection: AnimeEpisodeCollection): AutoSelect {
    const { torrentstreamSettings, debridSettings } = useServerStatus() ?? {}
    const setting = kind === "torrent" ? torrentstreamSettings?.autoSelect : debridSettings?.streamAutoSelect
    const [isOn, setOn] = useState(false)
    const [isStillOn, setStillOn] = useAtom(STREAM_KINDS[kind].autoSelectAtom)

    const turn = useLatestCallback((isOn: boolean) => {
        setOn(isOn)
        setStillOn(isOn)
    })
    useLayoutEffect(() => turn(!collection.hasMappingError && !!setting), [turn, collection, setting])

    // After a start that failed, the next torrent is the user's choice. A debrid service is asked again.
    return { isOn: kind === "torrent" ? isStillOn : isOn, turn }
}
