import { useAtomValue } from "jotai"
import { useMemo } from "react"
import {
    mpvCoreBufferedEndAtom,
    mpvCoreBufferingAtom,
    mpvCoreCacheStateAtom,
    mpvCoreDurationAtom,
    mpvCoreFrameDropsAtom,
    mpvCorePositionAtom,
    mpvCoreStateAtom,
    mpvCoreTracksAtom,
} from "@/core/state/mpv-core"
import { mpvCorePlaybackRateAtom, mpvCoreShaderSettingsAtom } from "@/core/state/mpv-core-settings"
import { videoCoreContainerElementAtom } from "@/core/state/video-core-ui"
import { StatsPanel, StatsRows } from "@/player/interface/stats/stats-panel"
import { useElementSize } from "@/ui/foundation/use-element-size"
import { engineDiagnosticsAtom } from "../../playback/playback-values"
import { describeEngine, listPasses } from "./describe-engine"

export function MpvCoreStatsForNerds() {
    const diagnostics = useAtomValue(engineDiagnosticsAtom)
    const element = useAtomValue(videoCoreContainerElementAtom)
    const container = useElementSize(useMemo(() => ({ current: element }), [element]))
    const rows = describeEngine({
        info: useAtomValue(mpvCoreStateAtom).playbackInfo,
        tracks: useAtomValue(mpvCoreTracksAtom),
        diagnostics,
        frameDrops: useAtomValue(mpvCoreFrameDropsAtom),
        cache: useAtomValue(mpvCoreCacheStateAtom),
        currentTime: useAtomValue(mpvCorePositionAtom),
        duration: useAtomValue(mpvCoreDurationAtom),
        buffered: useAtomValue(mpvCoreBufferedEndAtom),
        isBuffering: useAtomValue(mpvCoreBufferingAtom),
        speed: useAtomValue(mpvCorePlaybackRateAtom),
        shaders: useAtomValue(mpvCoreShaderSettingsAtom),
        container,
    })
    const passes = listPasses(diagnostics["vo-passes"])
    return (
        <StatsPanel>
            <StatsRows rows={rows} />
            {passes.length > 0 && (
                <ul className="space-y-0.5 border-white/20 border-t pt-2">
                    {passes.map(({ name, time }, index) => (
                        // biome-ignore lint/suspicious/noArrayIndexKey: several passes of a shader can have the same name
                        <li key={index} className="flex gap-2">
                            <span title={name} className="flex-1 truncate text-white/60">
                                {name}
                            </span>
                            <span className="tabular-nums">{time.toFixed(3)} ms</span>
                        </li>
                    ))}
                </ul>
            )}
        </StatsPanel>
    )
}
