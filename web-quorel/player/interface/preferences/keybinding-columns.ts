import type { PlayerKeyAction } from "../../logic/player-keys"

// The keys as every player's preferences list them, each in a column.

export const SEEKING_ACTIONS: PlayerKeyAction[] = [
    "seekForwardFine",
    "seekBackwardFine",
    "seekForward",
    "seekBackward",
    "increaseSpeed",
    "decreaseSpeed",
]

export const GOING_ACTIONS: PlayerKeyAction[] = [
    "nextChapter",
    "previousChapter",
    "nextEpisode",
    "previousEpisode",
    "cycleSubtitles",
    "fullscreen",
    "pictureInPicture",
    "takeScreenshot",
]

export const SOUND_ACTIONS: PlayerKeyAction[] = ["volumeUp", "volumeDown", "mute", "cycleAudio"]
