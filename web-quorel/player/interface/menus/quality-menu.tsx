import { useAtomValue } from "jotai"
import { Clapperboard } from "lucide-react"
import { videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { hlsCurrentQualityLevelAtom, hlsQualityLevelsAtom, hlsSetQualityLevelAtom } from "../../state/hls-stream"
import type { VideoCoreState } from "../../state/video-core-state"
import { type PlayerControlIcon, VideoCoreControlButton } from "../buttons/control-button"
import { VideoCoreMenu } from "./menu"
import { PlayerMenuBody, PlayerMenuTitle } from "./menu-parts"
import { VideoCoreMenuSelectOptions } from "./menu-select-options"

const ICONS: PlayerControlIcon[] = [["default", Clapperboard]]
/** The level follows the connection. */
const AUTOMATIC = -1

/** A source that the stream's page offers beside others. */
export type VideoSource = NonNullable<NonNullable<VideoCoreState["playbackInfo"]>["videoSources"]>[number]

export interface VideoCoreQualityMenuProps {
    state: VideoCoreState
    onVideoSourceChange?: (source: VideoSource) => void
    /** "auto", or a level's name. */
    onHlsQualityChange?: (quality: string) => void
}

interface QualityChoice {
    options: { label: string; value: number; moreInfo?: string }[]
    value: number | null | undefined
    choose: (value: number) => void
}

/** Chooses among the sources of a stream, or among the levels of a playlist. */
export function VideoCoreQualityMenu({ state, onVideoSourceChange, onHlsQualityChange }: VideoCoreQualityMenuProps) {
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const levels = useLevels(onHlsQualityChange)
    const { videoSources, selectedVideoSource } = state.playbackInfo ?? {}
    const { options, value, choose } = videoSources?.length
        ? listSources(videoSources, selectedVideoSource, onVideoSourceChange)
        : levels
    if (isMiniPlayer || options.length === 0) return null

    return (
        <VideoCoreMenu
            name="Video"
            trigger={<VideoCoreControlButton icons={ICONS} state="default" aria-label="Quality" />}
        >
            <PlayerMenuTitle>Quality</PlayerMenuTitle>
            <PlayerMenuBody>
                <VideoCoreMenuSelectOptions options={options} value={value} onValueChange={choose} />
            </PlayerMenuBody>
        </VideoCoreMenu>
    )
}

function listSources(
    sources: VideoSource[],
    selected: number | null | undefined,
    onChange: VideoCoreQualityMenuProps["onVideoSourceChange"],
): QualityChoice {
    return {
        options: sources
            .map(({ index, resolution, label }) => ({
                value: index ?? 0,
                label: resolution ?? "",
                moreInfo: label ?? undefined,
            }))
            .reverse(),
        value: selected,
        choose: (value) => {
            const source = sources.find(({ index }) => index === value)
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
