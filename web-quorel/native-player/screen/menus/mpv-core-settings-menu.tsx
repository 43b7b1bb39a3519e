import { useAtom, useAtomValue, useSetAtom } from "jotai"
import { Captions, Gauge, Palette, Settings, SlidersHorizontal, Sparkles, Timer } from "lucide-react"
import { mpvCorePlaybackRateAtom, mpvCoreSettingsAtom } from "@/core/state/mpv-core-settings"
import type { PlayerControlIcon } from "@/player/interface/buttons/control-button"
import { VideoCoreMenuOption } from "@/player/interface/menus/menu-option"
import { VideoCoreMenuSelectOptions } from "@/player/interface/menus/menu-select-options"
import { PlaybackSections } from "@/player/interface/menus/settings/playback-sections"
import { PlayerAppearanceSection } from "@/player/interface/menus/settings/player-appearance-section"
import { formatDelay, SubtitleDelaySection } from "@/player/interface/menus/settings/subtitle-delay-section"
import {
    describeStyles,
    SUBTITLE_STYLES,
    SubtitleStyleRows,
    SubtitleStyleSwitch,
} from "@/player/interface/menus/settings/subtitle-style-menu"
import { SettingsMenuFrame } from "@/player/interface/menus/settings-menu-frame"
import { formatSpeed } from "@/player/logic/playback-speed"
import { videoCorePreferencesModalOpenAtom } from "@/player/state/player-dialogs"
import { useNativePlayback } from "../use-native-playback"
import { ShadersSection, useShadersLabel } from "./shaders-section"
import { useMpvSubtitleStyles } from "./use-mpv-subtitle-styles"

const ICONS: PlayerControlIcon[] = [["default", Settings]]

const SPEEDS = [0.5, 0.9, 1, 1.1, 1.5, 2, 3, 4].map((value) => ({ value, label: `${value}x` }))

export function MpvCoreSettingsMenu() {
    return (
        <SettingsMenuFrame icons={ICONS} options={<SettingsOptions />}>
            <SubtitleStyleRows styles={useMpvSubtitleStyles()} />
        </SettingsMenuFrame>
    )
}

function SettingsOptions() {
    const playback = useNativePlayback()
    const rate = useAtomValue(mpvCorePlaybackRateAtom)
    const [{ subtitleDelay, subtitleCustomization }, setSettings] = useAtom(mpvCoreSettingsAtom)
    const styles = useMpvSubtitleStyles()
    const openPreferences = useSetAtom(videoCorePreferencesModalOpenAtom)

    return (
        <>
            <VideoCoreMenuOption title="Playback Speed" icon={Gauge} value={formatSpeed(rate)}>
                <VideoCoreMenuSelectOptions
                    options={SPEEDS}
                    value={rate}
                    onValueChange={(speed: number) => playback.changeSpeed(speed)}
                />
            </VideoCoreMenuOption>
            <PlaybackSections />
            <VideoCoreMenuOption title="Shaders" icon={Sparkles} value={useShadersLabel()}>
                <ShadersSection />
            </VideoCoreMenuOption>
            <VideoCoreMenuOption title="Subtitle Delay" icon={Timer} value={formatDelay(subtitleDelay)}>
                <SubtitleDelaySection
                    delay={subtitleDelay}
                    onDelayChange={(delay) => setSettings((settings) => ({ ...settings, subtitleDelay: delay }))}
                    note="Shift subtitle timing relative to the video. Use negative values if subtitles appear too late."
                />
            </VideoCoreMenuOption>
            <VideoCoreMenuOption title={SUBTITLE_STYLES} icon={Captions} value={describeStyles(subtitleCustomization)}>
                <SubtitleStyleSwitch styles={styles} />
            </VideoCoreMenuOption>
            <VideoCoreMenuOption title="Player Appearance" icon={Palette}>
                <PlayerAppearanceSection canSaturate={false} />
            </VideoCoreMenuOption>
            <VideoCoreMenuOption title="Preferences" icon={SlidersHorizontal} onClick={() => openPreferences(true)} />
        </>
    )
}
