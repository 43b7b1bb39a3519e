import { useAtom, useAtomValue, useSetAtom } from "jotai"
import {
    Captions,
    Gauge,
    Palette,
    PlayCircle,
    Settings,
    SkipForward,
    SlidersHorizontal,
    Sparkles,
    StepForward,
    Timer,
    Volume2,
} from "lucide-react"
import {
    mpvCoreAutoNextAtom,
    mpvCoreAutoPlayAtom,
    mpvCoreAutoSkipAtom,
    mpvCorePlaybackRateAtom,
    mpvCoreSettingsAtom,
    mpvCoreVolumeBoostAtom,
} from "@/core/state/mpv-core-settings"
import type { PlayerControlIcon } from "@/player/controls/player-control-button"
import { PlayerMenuTitle } from "@/player/controls/player-menu-parts"
import { MenuNote } from "@/player/interface/settings-menu/menu-caption"
import { OnOffSection } from "@/player/interface/settings-menu/on-off-section"
import { PlayerAppearanceSection } from "@/player/interface/settings-menu/player-appearance-section"
import { formatDelay, SubtitleDelaySection } from "@/player/interface/settings-menu/subtitle-delay-section"
import {
    describeStyles,
    SUBTITLE_STYLES,
    SubtitleStyleRows,
    SubtitleStyleSwitch,
} from "@/player/interface/settings-menu/subtitle-style-menu"
import { VideoCoreControlButton } from "@/player/interface/video-core-control-button"
import {
    VideoCoreMenu,
    VideoCoreMenuOption,
    VideoCoreMenuSectionBody,
    VideoCoreMenuSubmenuBody,
    VideoCoreMenuSubSubmenuBody,
} from "@/player/interface/video-core-menu"
import { VideoCoreMenuSelectOptions } from "@/player/interface/video-core-menu-select-options"
import { formatSpeed } from "@/player/logic/playback-speed"
import { formatVolumeBoostLabel, VOLUME_BOOST_OPTIONS } from "@/player/logic/volume-boost"
import { videoCorePreferencesModalOpenAtom } from "@/player/state/player-dialogs"
import { useNativePlayback } from "../../playback/native-playback"
import { ShadersSection, useShadersLabel } from "./shaders-section"
import { useMpvSubtitleStyles } from "./use-mpv-subtitle-styles"

const ICONS: PlayerControlIcon[] = [["default", Settings]]

const SPEEDS = [0.5, 0.9, 1, 1.1, 1.5, 2, 3, 4].map((value) => ({ value, label: `${value}x` }))

/** Everything that can be set while a film plays. */
export function MpvCoreSettingsMenu() {
    return (
        <VideoCoreMenu
            name="settings"
            trigger={<VideoCoreControlButton icons={ICONS} state="default" aria-label="Settings" />}
        >
            <VideoCoreMenuSectionBody>
                <PlayerMenuTitle>Settings</PlayerMenuTitle>
                <SettingsOptions />
            </VideoCoreMenuSectionBody>
            <VideoCoreMenuSubmenuBody>
                <SettingsOptions />
            </VideoCoreMenuSubmenuBody>
            <VideoCoreMenuSubSubmenuBody>
                <SubtitleStyleRows styles={useMpvSubtitleStyles()} />
            </VideoCoreMenuSubSubmenuBody>
        </VideoCoreMenu>
    )
}

/** The rows of the menu, or the section that is open. */
function SettingsOptions() {
    const playback = useNativePlayback()
    const rate = useAtomValue(mpvCorePlaybackRateAtom)
    const [volumeBoost, setVolumeBoost] = useAtom(mpvCoreVolumeBoostAtom)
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
            <VideoCoreMenuOption title="Volume Boost" icon={Volume2} value={formatVolumeBoostLabel(volumeBoost)}>
                <VideoCoreMenuSelectOptions
                    options={VOLUME_BOOST_OPTIONS}
                    value={volumeBoost}
                    onValueChange={setVolumeBoost}
                />
                <MenuNote>Shift + Up/Down to adjust</MenuNote>
            </VideoCoreMenuOption>
            <OnOffSection title="Auto Play" icon={PlayCircle} preferenceAtom={mpvCoreAutoPlayAtom} />
            <OnOffSection title="Auto Next" icon={StepForward} preferenceAtom={mpvCoreAutoNextAtom} />
            <OnOffSection title="Skip OP/ED" icon={SkipForward} preferenceAtom={mpvCoreAutoSkipAtom} />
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
