/*
 * Describes how each shortcut is listed and sorts the actions into three columns. The table
 * supplies the labels, the default column and, through the order of its keys, the order within a
 * column. A caller can move single actions to another column without touching the table.
 */
import type { PlayerKeyAction } from "../../logic/player-keys"

interface ListedKeybinding {
    column: 1 | 2 | 3
    action: string
    /** Label of the step size. Undefined for actions without one. */
    value?: string
}

/** Keyboard shortcuts in the order in which the players' preferences list them. */
export const LISTED_KEYBINDINGS: Record<PlayerKeyAction, ListedKeybinding> = {
    seekForwardFine: { column: 1, action: "Seek Forward (Fine)", value: "Seconds" },
    seekBackwardFine: { column: 1, action: "Seek Backward (Fine)", value: "Seconds" },
    seekForward: { column: 1, action: "Seek Forward", value: "Seconds" },
    seekBackward: { column: 1, action: "Seek Backward", value: "Seconds" },
    increaseSpeed: { column: 1, action: "Increase Speed", value: "increment" },
    decreaseSpeed: { column: 1, action: "Decrease Speed", value: "increment" },
    nextChapter: { column: 2, action: "Next Chapter" },
    previousChapter: { column: 2, action: "Previous Chapter" },
    nextEpisode: { column: 2, action: "Next Episode" },
    previousEpisode: { column: 2, action: "Previous Episode" },
    cycleSubtitles: { column: 2, action: "Cycle Subtitles" },
    fullscreen: { column: 2, action: "Fullscreen" },
    pictureInPicture: { column: 2, action: "Picture in Picture" },
    takeScreenshot: { column: 2, action: "Take Screenshot" },
    volumeUp: { column: 3, action: "Volume Up", value: "Percent" },
    volumeDown: { column: 3, action: "Volume Down", value: "Percent" },
    mute: { column: 3, action: "Mute" },
    cycleAudio: { column: 3, action: "Cycle Audio" },
    openInSight: { column: 3, action: "Display Characters" },
    statsForNerds: { column: 3, action: "Stats for Nerds" },
}

/**
 * Actions left out here stay in the column that the table gives them.
 */
type OtherColumns = { [action in PlayerKeyAction]?: ListedKeybinding["column"] }

/**
 * Returns three lists, for columns 1 to 3, and a list is empty if no action belongs to it. A moved
 * action takes its place by table order: with `{ mute: 2 }`, `mute` leaves column 3 and comes last
 * in column 2, after `takeScreenshot`.
 */
export function listKeybindingColumns(otherColumns: OtherColumns = {}): PlayerKeyAction[][] {
    const actions = Object.keys(LISTED_KEYBINDINGS) as PlayerKeyAction[]
    const columnOf = (action: PlayerKeyAction) => otherColumns[action] ?? LISTED_KEYBINDINGS[action].column
    return [1, 2, 3].map((column) => actions.filter((action) => columnOf(action) === column))
}
