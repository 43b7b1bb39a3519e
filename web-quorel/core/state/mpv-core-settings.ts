import { mediaCorePreferenceAtom } from "./media-core-preferences"
import { storedAtom } from "./stored-atom"

/** The native player's settings on this device. */
export interface MpvCoreSettings {
    /** Comma-separated languages in order of preference. `preferredAudioLanguage` has the same format. */
    preferredSubtitleLanguage: string
    /**
     * Comma-separated words. Subtitle tracks with one of them in their title are ignored when the preferred track is
     * selected.
     */
    preferredSubtitleBlacklist: string
    preferredAudioLanguage: string
    /** In seconds. */
    subtitleDelay: number
    subtitleCustomization: MpvCoreSubtitleCustomization
    /** Text of the `mpv.conf` that the user has entered in the settings. */
    customMpvConfig: string
    deband: boolean
}

export interface MpvCoreSubtitleCustomization {
    enabled: boolean
    fontName: string
    fontSize: number
    primaryColor: string
    outlineColor: string
    backColor: string
    /** From 0 to 1. */
    backColorOpacity: number
    outline: number
    shadow: number
}

export const MPV_CORE_SETTINGS_DEFAULTS: MpvCoreSettings = {
    preferredSubtitleLanguage: "en,eng,english",
    preferredSubtitleBlacklist: "",
    preferredAudioLanguage: "jpn,jp,jap,japanese",
    subtitleDelay: 0,
    subtitleCustomization: {
        enabled: false,
        fontName: "",
        fontSize: 38,
        primaryColor: "#FFFFFF",
        outlineColor: "#000000",
        backColor: "#000000",
        backColorOpacity: 0.8,
        outline: 3,
        shadow: 0,
    },
    customMpvConfig: "",
    deband: false,
}

export interface MpvCoreShaderSettings {
    /** Folder that contains the shaders. An empty string selects the application's own folder. */
    directory: string
    /** "custom" loads the shaders that `customShaders` names. */
    mode: "off" | "anime4k" | "custom"
    anime4kMode:
        | "mode-a"
        | "mode-b"
        | "mode-c"
        | "mode-aa"
        | "mode-bb"
        | "mode-ca"
        | "cnn-2x-medium"
        | "cnn-2x-very-large"
        | "denoise-cnn-2x-very-large"
        | "cnn-2x-ultra-large"
    anime4kQuality: "fast" | "hq"
    customShaders: string[]
}

const SHADER_SETTINGS_DEFAULTS: MpvCoreShaderSettings = {
    directory: "",
    mode: "off",
    anime4kMode: "mode-a",
    anime4kQuality: "fast",
    customShaders: [],
}

export const mpvCoreSettingsAtom = storedAtom("tov-mpv-core-settings-v2", MPV_CORE_SETTINGS_DEFAULTS)
export const mpvCoreShaderSettingsAtom = storedAtom("tov-mpv-core-shaders-v2", SHADER_SETTINGS_DEFAULTS)

export { videoCoreHighlightOpEdChaptersAtom as mpvCoreHighlightOpEdChaptersAtom } from "./video-core-settings"

export const mpvCoreVolumeAtom = mediaCorePreferenceAtom("volume")
export const mpvCoreVolumeBoostAtom = mediaCorePreferenceAtom("volumeBoost")
export const mpvCoreMutedAtom = mediaCorePreferenceAtom("muted")
export const mpvCorePlaybackRateAtom = mediaCorePreferenceAtom("playbackRate")
export const mpvCoreAutoPlayAtom = mediaCorePreferenceAtom("autoPlay")
export const mpvCoreAutoNextAtom = mediaCorePreferenceAtom("autoNext")
export const mpvCoreAutoSkipAtom = mediaCorePreferenceAtom("autoSkip")
export const mpvCoreChapterMarkersAtom = mediaCorePreferenceAtom("chapterMarkers")
export const mpvCoreShowStatsAtom = mediaCorePreferenceAtom("showStats")
