import { useAtomValue, useSetAtom } from "jotai"
import { AudioLines } from "lucide-react"
import { useEffect, useState } from "react"
import { videoCoreMiniPlayerAtom, videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { hlsAudioTracksAtom, hlsCurrentAudioTrackAtom } from "../../state/hls-stream"
import { nativePlayerStateAtom } from "../../state/native-player-state"
import { videoCoreActionAtom } from "../../state/player-actions"
import { audioManagerAtom } from "../../state/player-managers"
import type { PlayerControlIcon } from "../buttons/control-button"
import { ChoiceMenu } from "./choice-menu"
import { toHlsAudioTrackOption, toMkvAudioTrackOption } from "./track-options"

const ICONS: PlayerControlIcon[] = [["default", AudioLines]]

/** Menu for selecting an audio track. Hidden in the mini-player and if the track can't be changed. */
export function VideoCoreAudioMenu() {
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const mkvTracks = useAtomValue(nativePlayerStateAtom).playbackInfo?.mkvMetadata?.audioTracks
    const hlsTracks = useAtomValue(hlsAudioTracksAtom)
    const manager = useAtomValue(audioManagerAtom)
    const selected = useSelectedAudioTrack()
    const act = useSetAtom(videoCoreActionAtom)
    const options = mkvTracks?.map(toMkvAudioTrackOption) ?? hlsTracks.map(toHlsAudioTrackOption)
    if (isMiniPlayer || options.length < 2 || !manager?.canSwitch) return null

    const choose = (number: number) => {
        manager.selectTrack(number)
        // Repeat the last second with the new audio track.
        act({ type: "seek", payload: { time: -1 } })
    }
    return (
        <ChoiceMenu
            name="audio"
            title="Audio"
            icons={ICONS}
            options={options}
            value={selected ?? 0}
            onValueChange={choose}
        />
    )
}

function useSelectedAudioTrack(): number | null {
    const manager = useAtomValue(audioManagerAtom)
    const video = useAtomValue(videoCoreVideoElementAtom)
    const hlsTrack = useAtomValue(hlsCurrentAudioTrackAtom)
    const [selected, setSelected] = useState<number | null>(null)

    useEffect(() => {
        const read = () => setSelected(manager?.getSelectedTrackNumberOrNull() ?? null)
        read()
        const tracks = (video as { audioTracks?: EventTarget } | null)?.audioTracks
        tracks?.addEventListener("change", read)
        return () => tracks?.removeEventListener("change", read)
    }, [manager, video])

    return hlsTrack === -1 ? selected : hlsTrack
}
