import { useAtomValue } from "jotai"
import { Clapperboard } from "lucide-react"
import { videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { hlsCurrentQualityLevelAtom, hlsQualityLevelsAtom, hlsSetQualityLevelAtom } from "../../state/hls-stream"
import type { VideoCoreState } from "../../state/video-core-state"
import type { PlayerControlIcon } from "../buttons/control-button"
import { ChoiceMenu } from "./choice-menu"
import { type TrackOption, toVideoSourceOptions } from "./track-options"

const ICONS: PlayerControlIcon[] = [["default", Clapperboard]]
/** Level number of "Auto", which adapts the quality to the speed of the connection. */
const AUTOMATIC = -1

/** One of several sources for the same video. */
export type VideoSource = NonNullable<NonNullable<VideoCoreState["playbackInfo"]>["videoSources"]>[number]

export interface VideoCoreQualityMenuProps {
    state: VideoCoreState
    onVideoSourceChange?: (source: VideoSource) => void
    /** Receives "auto" or the name of a level. */
    onHlsQualityChange?: (quality: string) => void
}

interface QualityChoice {
    options: TrackOption[]
    value: number | null | undefined
    choose: (value: number) => void
}

/** Menu for selecting a video source or, if the stream doesn't list any, an HLS quality level. */
export function VideoCoreQualityMenu({ state, onVideoSourceChange, onHlsQualityChange }: VideoCoreQualityMenuProps) {
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const levels = useLevels(onHlsQualityChange)
    const { videoSources, selectedVideoSource } = state.playbackInfo ?? {}
    const { options, value, choose } = videoSources?.length
        ? listSources(videoSources, selectedVideoSource, onVideoSourceChange)
        : levels
    if (isMiniPlayer || options.length === 0) return null

    return (
        <ChoiceMenu name="Video" title="Quality" icons={ICONS} options={options} value={value} onValueChange={choose} />
    )
}

function listSources(
    sources: VideoSource[],
    selected: number | null | undefined,
    onChange: VideoCoreQualityMenuProps["onVideoSourceChange"],
): QualityChoice {
    return {
        options: toVideoSourceOptions(sources),
        value: selected,
        choose: (value) => {
            const source = sources.find(({ index }) => (index ?? 0) === value)
            if (source) onChange?.(source)
        },
    }
}

function useLevels(onChange: VideoCoreQualityMenuProps["onHlsQualityChange"]): QualityChoice {
    const levels = useAtomValue(hlsQualityLevelsAtom)
    const value = useAtomValue(hlsCurrentQualityLevelAtom)
    const setLevel = useAtomValue(hlsSetQualityLevelAtom)
    const options = levels
        .map(({ index, name, bitrate }) => ({
            value: index,
            label: name,
            moreInfo: `${Math.round(bitrate / 1000)}kbps`,
        }))
        .reverse()
    return {
        options: levels.length > 0 ? [{ value: AUTOMATIC, label: "Auto" }, ...options] : [],
        value,
        choose: (index) => {
            setLevel?.(index)
            onChange?.(levels.find((level) => level.index === index)?.name ?? "auto")
        },
    }
}
