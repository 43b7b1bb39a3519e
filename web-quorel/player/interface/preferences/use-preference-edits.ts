import { type PrimitiveAtom, useAtom } from "jotai"
import { useState } from "react"
import { pickChanges } from "@/core/api/record-change"
import { useSaveMediaPlayerSettings } from "@/core/api/settings"
import { MEDIA_CORE_PREFERENCES_DEFAULTS, mediaCorePreferenceAtom } from "@/core/state/media-core-preferences"
import {
    type PlayerKeybindings,
    VIDEO_CORE_DEFAULT_KEYBINDINGS,
    videoCoreKeybindingsAtom,
} from "@/core/state/player-keybindings"
import { useServerStatus } from "@/core/state/server-status"
import { type VideoCoreSettings, videoCoreUseLibassRendererAtom } from "@/core/state/video-core-settings"

/** Settings that both VideoCore and MpvCore have. */
export type TrackSettings = Pick<
    VideoCoreSettings,
    "preferredSubtitleLanguage" | "preferredAudioLanguage" | "preferredSubtitleBlacklist" | "subtitleDelay"
>

/** Preferences that are stored when the user clicks "Save". */
export interface PlayerPreferences extends TrackSettings {
    keybindings: PlayerKeybindings
    useLibassRenderer: boolean
    skipPatterns: string
    screenshotDir: string
}

const skipPatternsAtom = mediaCorePreferenceAtom("skipPatterns")

interface PreferenceEditsOptions<Settings> {
    settingsAtom: PrimitiveAtom<Settings>
    defaults: Settings
    /** True for players inside a page. Only these players have the setting "Convert Soft Subs to ASS". */
    isWebPlayer?: boolean
    onSettingsSaved?: (settings: Settings) => void
}

export type PreferenceEdits = ReturnType<typeof usePreferenceEdits>

/** Returns the stored preferences with the user's unsaved edits, which remain when the stored values change. */
export function usePreferenceEdits<Settings extends TrackSettings>({
    settingsAtom,
    defaults,
    isWebPlayer = false,
    onSettingsSaved,
}: PreferenceEditsOptions<Settings>) {
    const [keybindings, setKeybindings] = useAtom(videoCoreKeybindingsAtom)
    const [settings, setSettings] = useAtom(settingsAtom)
    const [useLibassRenderer, setUseLibassRenderer] = useAtom(videoCoreUseLibassRendererAtom)
    const [skipPatterns, setSkipPatterns] = useAtom(skipPatternsAtom)
    const mediaPlayer = useServerStatus()?.settings?.mediaPlayer
    const { mutate: saveMediaPlayerSettings, isPending: isSaving } = useSaveMediaPlayerSettings()
    const [edits, setEdits] = useState<Partial<PlayerPreferences>>({})

    const stored: PlayerPreferences = {
        ...pickTrackSettings(settings),
        keybindings,
        useLibassRenderer,
        skipPatterns,
        screenshotDir: mediaPlayer?.screenshotDir ?? "",
    }
    const preferences = { ...stored, ...edits }

    /**
     * Replaces all unsaved edits with the default values. The screenshot folder has no default, so it keeps its saved
     * value.
     */
    const reset = () =>
        setEdits({
            ...pickTrackSettings(defaults),
            keybindings: VIDEO_CORE_DEFAULT_KEYBINDINGS,
            ...(isWebPlayer && { useLibassRenderer: true }),
            skipPatterns: MEDIA_CORE_PREFERENCES_DEFAULTS.skipPatterns,
        })

    /**
     * Saves all edits, then calls `onSaved`. If the server rejects the screenshot folder, the folder remains an unsaved
     * edit and `onSaved` isn't called.
     */
    const save = (onSaved: () => void) => {
        const changedSettings = { ...settings, ...pickTrackSettings(preferences) }
        setKeybindings(preferences.keybindings)
        setSettings(changedSettings)
        setSkipPatterns(preferences.skipPatterns.trim())
        setUseLibassRenderer(preferences.useLibassRenderer)
        onSettingsSaved?.(changedSettings)
        const { screenshotDir } = edits
        if (screenshotDir === undefined) onSaved()
        else saveMediaPlayerSettings({ screenshotDir }, { onSuccess: onSaved })
    }

    return {
        preferences,
        /** Adds edits, and drops those that match the stored value. */
        edit: (changed: Partial<PlayerPreferences>) =>
            setEdits((others) => pickChanges(stored, { ...others, ...changed })),
        reset,
        save,
        isSaving,
    }
}

function pickTrackSettings(settings: TrackSettings): TrackSettings {
    const { preferredSubtitleLanguage, preferredAudioLanguage, preferredSubtitleBlacklist, subtitleDelay } = settings
    return { preferredSubtitleLanguage, preferredAudioLanguage, preferredSubtitleBlacklist, subtitleDelay }
}
