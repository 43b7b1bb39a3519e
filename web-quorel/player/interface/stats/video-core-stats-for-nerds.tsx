import { useAtomValue } from "jotai"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { videoCoreMiniPlayerAtom, videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { anime4kManagerAtom } from "../../state/player-managers"
import { describePlayback, type StatsRow } from "./describe-playback"
import type { FrameSample } from "./frame-sample"
import { StatsPanel, StatsRows } from "./stats-panel"
import { useAnime4kSamples } from "./use-anime4k-samples"
import { useFrameSamples } from "./use-frame-samples"
import { VideoCoreFpsHistory } from "./video-core-fps-history"

/** Shows details of the stream and how smoothly it plays. */
export function VideoCoreStatsForNerds({ playbackInfo }: { playbackInfo: VideoCorePlaybackInfo }) {
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const facts = describePlayback(playbackInfo)
    if (isMiniPlayer || facts.length === 0) return null
    return (
        <StatsPanel>
            <StatsRows rows={facts} />
            <PlaybackStats />
            <Anime4KStats />
        </StatsPanel>
    )
}

function PlaybackStats() {
    const { sample, history } = useFrameSamples(useAtomValue(videoCoreVideoElementAtom))
    if (!sample) return null
    const [size, frameRate, ...others] = describeSample(sample)
    return (
        <div className="space-y-1 border-white/20 border-t pt-2">
            <StatsRows rows={[size, frameRate]} />
            <VideoCoreFpsHistory history={history} />
            <StatsRows rows={others} />
        </div>
    )
}

function Anime4KStats() {
    const { stats, history } = useAnime4kSamples(useAtomValue(anime4kManagerAtom))
    if (!stats || stats.currentOption === "off") return null
    return (
        <div className="space-y-1 border-white/20 border-t pt-2">
            <StatsRows
                rows={[
                    ["Anime4K Mode", stats.currentOption],
                    ["A4K Framerate", `${stats.currentFps.toFixed(2)} fps`],
                    ["A4K Frame Drops", String(stats.totalFrameDrops)],
                ]}
            />
            <VideoCoreFpsHistory history={history} />
        </div>
    )
}

function describeSample(sample: FrameSample): [size: StatsRow, frameRate: StatsRow, ...others: StatsRow[]] {
    return [
        ["Display / Video", `${sample.displaySize} / ${sample.streamSize}`],
        ["Framerate", `${sample.currentFps.toFixed(2)} fps`],
        ["Frames (Total / Dropped)", `${sample.totalFrames} / ${sample.droppedFrames}`],
        ["Render Time", `${sample.renderTime.toFixed(2)} ms`],
        ["Buffer Ahead", `${sample.availableBuffer.toFixed(2)} s`],
        ["Playback Rate", `${sample.rate}x`],
        ["Decoded / Corrupted", `${sample.decodedFrames} / ${sample.corruptedFrames}`],
        ["Network State", sample.networkState],
        ["Ready State", sample.readyState],
        ["Time / Duration", `${sample.currentTime.toFixed(2)}s / ${sample.duration.toFixed(2)}s`],
    ]
}
