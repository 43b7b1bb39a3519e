import { mediaCorePreferenceAtom } from "./media-core-preferences"
import { storedAtom } from "./stored-atom"

/**
 * Style of subtitles that libass renders. `SUBTITLE_CUSTOMIZATION_DEFAULTS` contains the values for missing members.
 */
export interface VideoCoreSubtitleCustomization {
    enabled: boolean
    /** Name of a font file in the server's assets. */
    fontName?: string
    fontSize?: number
    primaryColor?: string
    outlineColor?: string
    outline?: number
    shadow?: number
    backColor?: string
    /** Despite its name, this is the transparency: 0 is opaque, 255 invisible. */
    backColorOpacity?: number
}

/** Style of text captions. `CAPTION_CUSTOMIZATION_DEFAULTS` contains the values for missing members. */
export interface VideoCoreCaptionCustomization {
    /** Percentage of the caption overlay's height. */
    fontSize?: number
    textColor?: string
    backgroundColor?: string
    /** From 0 to 1. */
    backgroundOpacity?: number
    /** Blur radius in pixels. */
    textShadow?: number
    textShadowColor?: string
}

/** VideoCore's settings on this device. */
export interface VideoCoreSettings {
    /** Comma-separated languages in order of preference. `preferredAudioLanguage` has the same format. */
    preferredSubtitleLanguage: string
    /**
     * Comma-separated words. Subtitle tracks whose label contains one of them aren't selected by default, unless there
     * is only one track.
     */
    preferredSubtitleBlacklist: string
    preferredAudioLanguage: string
    /** In seconds. */
    subtitleDelay: number
    videoEnhancement: { enabled: boolean; contrast: number; saturation: number; brightness: number }
    subtitleCustomization: VideoCoreSubtitleCustomization
    captionCustomization: VideoCoreCaptionCustomization
}

export const VIDEO_CORE_SETTINGS_DEFAULTS: VideoCoreSettings = {
    preferredSubtitleLanguage: "en,eng,english",
    preferredSubtitleBlacklist: "",
    preferredAudioLanguage: "jpn,jp,jap,japanese",
    subtitleDelay: 0,
    videoEnhancement: { enabled: true, contrast: 1.05, saturation: 1.1, brightness: 1.02 },
    subtitleCustomization: { enabled: false },
    captionCustomization: {},
}

export const videoCoreSettingsAtom = storedAtom("tov-video-core-settings", VIDEO_CORE_SETTINGS_DEFAULTS)

export const videoCoreUseLibassRendererAtom = storedAtom("tov-video-core-use-libass-renderer", true)
export const videoCoreHighlightOpEdChaptersAtom = storedAtom("tov-video-core-highlight-op-ed-chapters", true)
export const videoCoreIncreaseSaturationAtom = storedAtom("tov-video-core-increase-saturation", false)

export const videoCoreVolumeAtom = mediaCorePreferenceAtom("volume")
export const videoCoreVolumeBoostAtom = mediaCorePreferenceAtom("volumeBoost")
export const videoCoreMutedAtom = mediaCorePreferenceAtom("muted")
export const videoCorePlaybackRateAtom = mediaCorePreferenceAtom("playbackRate")
export const videoCoreAutoPlayAtom = mediaCorePreferenceAtom("autoPlay")
export const videoCoreAutoNextAtom = mediaCorePreferenceAtom("autoNext")
export const videoCoreAutoSkipAtom = mediaCorePreferenceAtom("autoSkip")
export const videoCoreChapterMarkersAtom = mediaCorePreferenceAtom("chapterMarkers")
export const videoCoreShowStatsAtom = mediaCorePreferenceAtom("showStats")
export const videoCoreTimestampModeAtom = mediaCorePreferenceAtom("timestampMode")
