/*
 * Connects the shared preferences tabs to the video player's settings. The outer component
 * remembers the selected tab, and the inner one holds the unsaved edits and adds the parts that
 * only this player needs, namely the rendering switch and the translation form. On saving, the
 * edits go to the atoms, and the new settings are then passed to the running subtitle managers.
 * The dialog is closed through its atom.
 */
import { useSetAtom, useStore } from "jotai"
import { useState } from "react"
import { VIDEO_CORE_SETTINGS_DEFAULTS, videoCoreSettingsAtom } from "@/core/state/video-core-settings"
import { videoCoreIsMobileAtom } from "@/core/state/video-core-ui"
import { Switch } from "@/ui/fields/switch"
import { videoCorePreferencesModalOpenAtom } from "../../state/player-dialogs"
import { mediaCaptionsManagerAtom, subtitleManagerAtom } from "../../state/player-managers"
import { listKeybindingColumns } from "./keybinding-columns"
import { PreferenceTabs } from "./preference-tabs"
import { PreferencesModal } from "./preferences-modal"
import { TranslationForm } from "./translation-form"
import { usePreferenceEdits } from "./use-preference-edits"

/**
 * Built once when the module loads, because the columns depend on neither props nor state.
 */
const KEYBINDING_COLUMNS = listKeybindingColumns()

interface VideoCorePreferencesModalProps {
    /** True for players inside a page. Only these players have the setting "Convert Soft Subs to ASS". */
    isWebPlayer: boolean
}

/**
 * The tab is kept outside the modal's content, so the selection outlives `Preferences` whenever
 * that is unmounted.
 */
export function VideoCorePreferencesModal({ isWebPlayer }: VideoCorePreferencesModalProps) {
    // Read once through the store without subscribing, so a later change of the window's width
    // doesn't switch the tab.
    const player = useStore()
    // Narrow windows don't show keyboard shortcuts.
    const [tab, setTab] = useState(() => (player.get(videoCoreIsMobileAtom) ? "subtitles" : "keybinds"))
    return (
        <PreferencesModal>
            <Preferences tab={tab} onTabChange={setTab} isWebPlayer={isWebPlayer} />
        </PreferencesModal>
    )
}

interface PreferencesProps extends VideoCorePreferencesModalProps {
    tab: string
    onTabChange: (tab: string) => void
}

/**
 * Unsaved edits are state of this component, so each new mount starts from the stored values.
 */
function Preferences({ isWebPlayer, ...tabs }: PreferencesProps) {
    const player = useStore()
    const setOpen = useSetAtom(videoCorePreferencesModalOpenAtom)
    const close = () => setOpen(false)
    const edits = usePreferenceEdits({
        settingsAtom: videoCoreSettingsAtom,
        defaults: VIDEO_CORE_SETTINGS_DEFAULTS,
        isWebPlayer,
        // The managers are looked up at the moment of saving, so the current ones are updated even
        // if they were set after this render. A missing manager is skipped.
        onSettingsSaved: (settings) => {
            void player.get(subtitleManagerAtom)?.updateSettings(settings)
            player.get(mediaCaptionsManagerAtom)?.updateSettings(settings)
        },
    })
    return (
        <PreferenceTabs
            {...tabs}
            edits={edits}
            keybindingColumns={KEYBINDING_COLUMNS}
            trackFields={
                isWebPlayer && (
                    <>
                        <h3 className="text-lg">Rendering</h3>
                        <Switch
                            side="right"
                            label="Convert Soft Subs to ASS"
                            help="The player will convert other subtitle formats (SRT, VTT, ...) to ASS. In case your language is not supported, you can add a new font or disable this feature. Reloading the player is required after changing this setting."
                            value={edits.preferences.useLibassRenderer}
                            onValueChange={(useLibassRenderer) => edits.edit({ useLibassRenderer })}
                        />
                    </>
                )
            }
            translation={<TranslationForm onCancel={close} />}
            onClose={close}
        />
    )
}
