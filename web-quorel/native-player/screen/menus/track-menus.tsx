import { useAtomValue } from "jotai"
import { AudioLines, Captions, Clapperboard } from "lucide-react"
import { mpvCoreStateAtom, mpvCoreTracksAtom } from "@/core/state/mpv-core"
import type { PlayerControlIcon } from "@/player/interface/buttons/control-button"
import { ChoiceMenu } from "@/player/interface/menus/choice-menu"
import { SubtitleStylesButton } from "@/player/interface/menus/subtitle-menu"
import { toVideoSourceOptions } from "@/player/interface/menus/track-options"
import { listTracks, toTrackOption } from "../../playback/mpv-tracks"
import { selectedVideoSourceAtom } from "../../playback/playback-values"
import { useNativePlayback } from "../use-native-playback"

const QUALITY_ICONS: PlayerControlIcon[] = [["default", Clapperboard]]
const SUBTITLE_ICONS: PlayerControlIcon[] = [["default", Captions]]
const AUDIO_ICONS: PlayerControlIcon[] = [["default", AudioLines]]

const OFF = { label: "Off", value: "no" } as const

export function QualityMenu() {
    const playback = useNativePlayback()
    const { videoSources } = useAtomValue(mpvCoreStateAtom).playbackInfo ?? {}
    const selected = useAtomValue(selectedVideoSourceAtom)
    if (!videoSources?.length) return null
    return (
        <ChoiceMenu
            name="video"
            title="Quality"
            icons={QUALITY_ICONS}
            options={toVideoSourceOptions(videoSources)}
            value={selected}
            onValueChange={(index) => void playback.switchVideoSource(index)}
        />
    )
}

export function SubtitleMenu() {
    const playback = useNativePlayback()
    const tracks = listTracks(useAtomValue(mpvCoreTracksAtom), "subtitle")
    if (tracks.length === 0) return null
    return (
        <ChoiceMenu<number | "no">
            name="subtitle"
            title="Subtitles"
            icons={SUBTITLE_ICONS}
            options={[OFF, ...tracks.map(toTrackOption)]}
            value={tracks.find(({ selected }) => selected)?.id ?? OFF.value}
            onValueChange={(id) => playback.sendToEngine((engine) => engine.selectTrack("subtitle", id))}
        >
            <SubtitleStylesButton />
        </ChoiceMenu>
    )
}

export function AudioMenu() {
    const playback = useNativePlayback()
    const tracks = listTracks(useAtomValue(mpvCoreTracksAtom), "audio")
    if (tracks.length < 2) return null
    return (
        <ChoiceMenu
            name="audio"
            title="Audio"
            icons={AUDIO_ICONS}
            options={tracks.map(toTrackOption)}
            value={tracks.find(({ selected }) => selected)?.id}
            onValueChange={(id) => playback.sendToEngine((engine) => engine.selectTrack("audio", id))}
        />
    )
}
