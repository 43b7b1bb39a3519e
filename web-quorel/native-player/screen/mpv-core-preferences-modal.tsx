import { useSetAtom } from "jotai"
import { useState } from "react"
import { MPV_CORE_SETTINGS_DEFAULTS, mpvCoreSettingsAtom } from "@/core/state/mpv-core-settings"
import { listKeybindingColumns } from "@/player/interface/preferences/keybinding-columns"
import { PreferenceTabs } from "@/player/interface/preferences/preference-tabs"
import { PreferencesModal } from "@/player/interface/preferences/preferences-modal"
import { usePreferenceEdits } from "@/player/interface/preferences/use-preference-edits"
import { videoCorePreferencesModalOpenAtom } from "@/player/state/player-dialogs"
import { NumberInput } from "@/ui/fields/number-input"

const KEYBINDING_COLUMNS = listKeybindingColumns({ openInSight: 2 })

export function MpvCorePreferencesModal() {
    const [tab, setTab] = useState("keybinds")
    return (
        <PreferencesModal>
            <Preferences tab={tab} onTabChange={setTab} />
        </PreferencesModal>
    )
}

function Preferences(tabs: { tab: string; onTabChange: (tab: string) => void }) {
    const setOpen = useSetAtom(videoCorePreferencesModalOpenAtom)
    const edits = usePreferenceEdits({ settingsAtom: mpvCoreSettingsAtom, defaults: MPV_CORE_SETTINGS_DEFAULTS })
    return (
        <PreferenceTabs
            {...tabs}
            edits={edits}
            keybindingColumns={KEYBINDING_COLUMNS}
            trackFields={
                <NumberInput
                    label="Subtitle Delay"
                    min={-30}
                    max={30}
                    step={0.1}
                    value={edits.preferences.subtitleDelay}
                    onValueChange={(delay) => edits.edit({ subtitleDelay: Number.isNaN(delay) ? 0 : delay })}
                />
            }
            onClose={() => setOpen(false)}
        />
    )
}
