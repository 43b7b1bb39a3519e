import { checkedStoredAtom } from "./stored-atom"
import { isRecord, isText, pickMembers } from "./stored-values"

export interface PlayerKeybinding {
    /** Physical key, as in `KeyboardEvent.code`. */
    key: string
    /**
     * Change per key press: seconds for seeking, percentage points for the volume, or the difference in playback rate.
     */
    value?: number
}

const DEFAULT_KEYBINDINGS = {
    seekForward: { key: "KeyD", value: 30 },
    seekBackward: { key: "KeyA", value: 30 },
    seekForwardFine: { key: "ArrowRight", value: 2 },
    seekBackwardFine: { key: "ArrowLeft", value: 2 },
    nextChapter: { key: "KeyE" },
    previousChapter: { key: "KeyQ" },
    volumeUp: { key: "ArrowUp", value: 5 },
    volumeDown: { key: "ArrowDown", value: 5 },
    mute: { key: "KeyM" },
    cycleSubtitles: { key: "KeyJ" },
    cycleAudio: { key: "KeyK" },
    nextEpisode: { key: "KeyN" },
    previousEpisode: { key: "KeyB" },
    fullscreen: { key: "KeyF" },
    pictureInPicture: { key: "KeyP" },
    increaseSpeed: { key: "BracketRight", value: 0.1 },
    decreaseSpeed: { key: "BracketLeft", value: 0.1 },
    takeScreenshot: { key: "KeyI" },
    openInSight: { key: "KeyH" },
    statsForNerds: { key: "KeyZ" },
} satisfies Record<string, PlayerKeybinding>

export type PlayerKeybindings = Record<keyof typeof DEFAULT_KEYBINDINGS, PlayerKeybinding>

export const VIDEO_CORE_DEFAULT_KEYBINDINGS: PlayerKeybindings = DEFAULT_KEYBINDINGS

export const videoCoreKeybindingsAtom = checkedStoredAtom(
    "tov-video-core-keybindings",
    VIDEO_CORE_DEFAULT_KEYBINDINGS,
    readKeybindings,
)

// Both players use the same key bindings.
export {
    VIDEO_CORE_DEFAULT_KEYBINDINGS as MPV_CORE_DEFAULT_KEYBINDINGS,
    videoCoreKeybindingsAtom as mpvCoreKeybindingsAtom,
}

/** A stored binding replaces the entire default binding, so its `value` isn't filled in from the default. */
function readKeybindings(stored: unknown): PlayerKeybindings {
    return { ...VIDEO_CORE_DEFAULT_KEYBINDINGS, ...pickMembers(stored, isKeybinding) }
}

function isKeybinding(binding: unknown): binding is PlayerKeybinding {
    return isRecord(binding) && isText(binding.key)
}
