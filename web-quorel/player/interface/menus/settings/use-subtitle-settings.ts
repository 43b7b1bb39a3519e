/*
 * Reads the player settings for the subtitle menus and passes each change on to both the settings
 * atom and the track managers.
 */
import { useAtomValue, useStore } from "jotai"
import { type VideoCoreSettings, videoCoreSettingsAtom } from "@/core/state/video-core-settings"
import { mediaCaptionsManagerAtom, subtitleManagerAtom } from "../../../state/player-managers"

/** Returns the subtitle settings and a function that saves changes and applies them immediately. */
export function useSubtitleSettings() {
    const player = useStore()
    const settings = useAtomValue(videoCoreSettingsAtom)

    const change = (changes: Partial<VideoCoreSettings>) => {
        // Reads the atom at call time, not the rendered settings, so two changes before the next
        // render are both kept.
        const changed = { ...player.get(videoCoreSettingsAtom), ...changes }
        player.set(videoCoreSettingsAtom, changed)
        void player.get(subtitleManagerAtom)?.updateSettings(changed)
        player.get(mediaCaptionsManagerAtom)?.updateSettings(changed)
    }
    return { settings, change }
}
