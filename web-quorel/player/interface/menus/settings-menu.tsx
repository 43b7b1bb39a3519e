import { useAtom, useAtomValue, useSetAtom } from "jotai"
import { Captions, Gauge, Palette, Settings, Settings2, SlidersHorizontal, Sparkles, Timer, Type } from "lucide-react"
import {
    videoCoreIsMobileAtom,
    videoCoreMediaPlaybackRateAtom,
    videoCoreMiniPlayerAtom,
} from "@/core/state/video-core-ui"
import { formatSpeed } from "../../logic/playback-speed"
import { ANIME4K_OPTIONS } from "../../picture/anime4k-options"
import { videoCoreAnime4kOptionAtom } from "../../state/anime4k-option"
import { videoCorePreferencesModalOpenAtom } from "../../state/player-dialogs"
import { mediaCaptionsManagerAtom, subtitleManagerAtom } from "../../state/player-managers"
import type { PlayerControlIcon } from "../buttons/control-button"
import { VideoCoreMenuOption } from "./menu-option"
import { VideoCoreMenuSelectOptions } from "./menu-select-options"
import { CAPTION_STYLES, CaptionStyleOptions, CaptionStylesSection } from "./settings/caption-styles-section"
import { MenuNote } from "./settings/menu-heading"
import { PlaybackSections } from "./settings/playback-sections"
import { PlaybackSpeedSection } from "./settings/playback-speed-section"
import { PlayerAppearanceSection } from "./settings/player-appearance-section"
import { formatDelay, SubtitleDelaySection } from "./settings/subtitle-delay-section"
import { describeStyles, SUBTITLE_STYLES } from "./settings/subtitle-style-menu"
import { SubtitleStyleOptions, SubtitleStylesSection } from "./settings/subtitle-styles-section"
import { useSubtitleSettings } from "./settings/use-subtitle-settings"
import { SettingsMenuFrame } from "./settings-menu-frame"
import { useOpenSettingsSection } from "./use-open-settings-section"

const PLAYBACK_SPEED = "Playback Speed"

const ICONS: PlayerControlIcon[] = [
    ["default", Settings],
    ["mobile", Settings2],
]

const ANIME4K_MENU_OPTIONS = ANIME4K_OPTIONS.map(({ performance, ...option }) => ({
    ...option,
    moreInfo: performance === "heavy" ? "Heavy" : undefined,
}))

export function VideoCoreSettingsMenu() {
    const isMobile = useAtomValue(videoCoreIsMobileAtom)
    if (useAtomValue(videoCoreMiniPlayerAtom)) return null

    return (
        <>
            <SpeedIndicator />
            <SettingsMenuFrame icons={ICONS} iconState={isMobile ? "mobile" : "default"} options={<SettingsOptions />}>
                <SubtitleStyleOptions />
                <CaptionStyleOptions />
            </SettingsMenuFrame>
        </>
    )
}

/** Renders the menu's rows, or only the open section. */
function SettingsOptions() {
    const rate = useAtomValue(videoCoreMediaPlaybackRateAtom)
    const [anime4k, setAnime4k] = useAtom(videoCoreAnime4kOptionAtom)
    const { settings, change: changeSettings } = useSubtitleSettings()
    const { subtitleDelay, subtitleCustomization } = settings
    const hasSubtitles = useAtomValue(subtitleManagerAtom) !== null
    const hasCaptions = useAtomValue(mediaCaptionsManagerAtom) !== null
    const openPreferences = useSetAtom(videoCorePreferencesModalOpenAtom)

    return (
        <>
            <VideoCoreMenuOption title={PLAYBACK_SPEED} icon={Gauge} value={formatSpeed(rate)}>
                <PlaybackSpeedSection />
            </VideoCoreMenuOption>
            <PlaybackSections />
            <VideoCoreMenuOption
                title="Anime4K"
                icon={Sparkles}
                value={ANIME4K_OPTIONS.find(({ value }) => value === anime4k)?.label ?? "Off"}
            >
                <MenuNote>Real-time sharpening. GPU-intensive.</MenuNote>
                <VideoCoreMenuSelectOptions options={ANIME4K_MENU_OPTIONS} value={anime4k} onValueChange={setAnime4k} />
            </VideoCoreMenuOption>
            {(hasSubtitles || hasCaptions) && (
                <VideoCoreMenuOption title="Subtitle Delay" icon={Timer} value={formatDelay(subtitleDelay)}>
                    <SubtitleDelaySection
                        delay={subtitleDelay}
                        onDelayChange={(delay) => changeSettings({ subtitleDelay: delay })}
                        note="Positive values delay subtitles, negative values advance them."
                    />
                </VideoCoreMenuOption>
            )}
            {hasSubtitles && (
                <VideoCoreMenuOption
                    title={SUBTITLE_STYLES}
                    icon={Captions}
                    value={describeStyles(subtitleCustomization)}
                >
                    <SubtitleStylesSection />
                </VideoCoreMenuOption>
            )}
            {hasCaptions && (
                <VideoCoreMenuOption title={CAPTION_STYLES} icon={Type}>
                    <CaptionStylesSection />
                </VideoCoreMenuOption>
            )}
            <VideoCoreMenuOption title="Player Appearance" icon={Palette}>
                <PlayerAppearanceSection />
            </VideoCoreMenuOption>
            <VideoCoreMenuOption title="Preferences" icon={SlidersHorizontal} onClick={() => openPreferences(true)} />
        </>
    )
}

/** Shows the playback speed unless it's normal. Clicking it opens the speed setting. */
function SpeedIndicator() {
    const rate = useAtomValue(videoCoreMediaPlaybackRateAtom)
    const openSection = useOpenSettingsSection()
    if (rate === 1) return null
    return (
        <button
            type="button"
            className="cursor-pointer rounded-md px-1 font-medium text-white/80 text-xs tabular-nums focus-ring hover:text-white"
            onClick={(event) => {
                // If the menu is already open, prevent it from closing because of a click outside.
                event.stopPropagation()
                openSection(PLAYBACK_SPEED)
            }}
        >
            {formatSpeed(rate)}
        </button>
    )
}
