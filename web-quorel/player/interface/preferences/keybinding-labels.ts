/*
 * Maps each player action to its display text and, for actions with an adjustable step, to the
 * text that describes the step.
 */
import type { PlayerKeyAction } from "../../logic/player-keys"

/**
 * Seek, speed and volume actions have a `value`. Others, such as `mute` or `nextChapter`, leave it
 * out.
 */
interface KeybindingLabel {
    action: string
    /** Only for actions that go a certain way. */
    value?: string
}

/**
 * The `Record` type demands an entry for each action, so adding one to `PlayerKeyAction` fails
 * type checking until it has a label here. `KeybindingRow` takes its texts from
 * `LISTED_KEYBINDINGS` instead, so a label changed here doesn't change that row.
 */
export const KEYBINDING_LABELS: Record<PlayerKeyAction, KeybindingLabel> = {
    seekForwardFine: { action: "Seek Forward (Fine)", value: "Seconds" },
    seekBackwardFine: { action: "Seek Backward (Fine)", value: "Seconds" },
    seekForward: { action: "Seek Forward", value: "Seconds" },
    seekBackward: { action: "Seek Backward", value: "Seconds" },
    increaseSpeed: { action: "Increase Speed", value: "increment" },
    decreaseSpeed: { action: "Decrease Speed", value: "increment" },
    nextChapter: { action: "Next Chapter" },
    previousChapter: { action: "Previous Chapter" },
    nextEpisode: { action: "Next Episode" },
    previousEpisode: { action: "Previous Episode" },
    cycleSubtitles: { action: "Cycle Subtitles" },
    fullscreen: { action: "Fullscreen" },
    pictureInPicture: { action: "Picture in Picture" },
    takeScreenshot: { action: "Take Screenshot" },
    volumeUp: { action: "Volume Up", value: "Percent" },
    volumeDown: { action: "Volume Down", value: "Percent" },
    mute: { action: "Mute" },
    cycleAudio: { action: "Cycle Audio" },
    openInSight: { action: "Display Characters" },
    statsForNerds: { action: "Stats for Nerds" },
}
