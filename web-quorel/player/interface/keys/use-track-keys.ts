import { useSetAtom, useStore } from "jotai"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { getAudioTracks } from "../../sound/element-audio-tracks"
import { showOverlayFeedbackAtom } from "../../state/overlay-feedback"
import { audioManagerAtom, mediaCaptionsManagerAtom, subtitleManagerAtom } from "../../state/player-managers"

/** Returns functions that switch to the next subtitle or audio track. */
export function useTrackKeys() {
    const player = useStore()
    const showFeedback = useSetAtom(showOverlayFeedbackAtom)

    /** Selects the next subtitle track. After the last track, turns subtitles off. */
    const cycleSubtitles = () => {
        const subtitles = player.get(subtitleManagerAtom)
        const captions = player.get(mediaCaptionsManagerAtom)
        const next = subtitles?.getNextTrackNumber(subtitles.getSelectedTrackNumberOrNull()) ?? -1
        const nextCaptions = (captions?.getSelectedTrackIndexOrNull() ?? -1) + 1
        const caption = captions?.getTrack(nextCaptions)
        if (next !== -1) {
            void subtitles?.selectTrack(next)
            showFeedback({ message: `Subtitles: ${subtitles?.getTrack(next)?.label || `Track ${next}`}` })
        } else if (caption) {
            void captions?.selectTrack(nextCaptions)
            showFeedback({ message: `Subtitles: ${caption.label || `Track ${nextCaptions}`}` })
        } else {
            subtitles?.setNoTrack()
            captions?.setNoTrack()
            showFeedback({ message: "Subtitles: Off" })
        }
    }

    const cycleAudio = () => {
        const video = player.get(videoCoreVideoElementAtom)
        const manager = player.get(audioManagerAtom)
        if (!video || !manager) return
        const tracks = manager.isHLS ? listHlsTracks(manager) : listElementTracks(video, manager)
        const selected = tracks.findIndex(({ number }) => number === manager.getSelectedTrackNumberOrNull())
        const next = tracks[(selected + 1) % tracks.length]
        if (tracks.length < 2 || !next) {
            showFeedback({ message: "No additional audio tracks" })
            return
        }
        manager.selectTrack(next.number)
        showFeedback({ message: `Audio: ${next.name}` })
    }

    return { cycleSubtitles, cycleAudio }
}

type Manager = NonNullable<ReturnType<(typeof audioManagerAtom)["read"]>>

interface NamedTrack {
    number: number
    name: string
}

function listHlsTracks(manager: Manager): NamedTrack[] {
    return manager.getHlsAudioTracks().map(({ id, name, language }) => ({
        number: id,
        name: name || language || `Track ${id + 1}`,
    }))
}

function listElementTracks(video: HTMLVideoElement, manager: Manager): NamedTrack[] {
    const numbers = manager.numberTracks()
    return [...(getAudioTracks(video) ?? [])].map(({ label, language }, index) => ({
        number: numbers[index] ?? index,
        name: label || language || `Track ${index + 1}`,
    }))
}
