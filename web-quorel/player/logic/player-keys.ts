/*
 * Turns a key press into a command that describes what to do, without doing it. `findKeyCommand`
 * checks modifiers, the mini-player, Escape, digits, fixed keys and finally the user's bindings,
 * so an earlier match hides a later one. `isSeeking` and `repeatsWhileHeld` then classify a
 * command, by its entry in `ACTIONS` if it is an action and by its type otherwise. No state is
 * kept between calls.
 */
import type { PlayerKeybindings } from "@/core/state/player-keybindings"

export type PlayerKeyAction = keyof PlayerKeybindings

export type PlayerKeyCommand =
    | { type: "togglePlay" }
    | { type: "seekToStart" }
    | { type: "seekToEnd" }
    /** `share` is a fraction of the duration, from 0 to 1. */
    | { type: "seekToFraction"; share: number }
    | { type: "stepFrame"; direction: 1 | -1 }
    | { type: "boostVolume"; direction: 1 | -1 }
    | { type: "exitFullscreen" }
    | { type: "action"; action: PlayerKeyAction; value: number }

/** Seconds by which "stepFrame" seeks. */
export const FRAME_STEP = 1 / 24

type KeyPress = Pick<KeyboardEvent, "code" | "shiftKey" | "ctrlKey" | "altKey" | "metaKey">

interface KeySituation {
    bindings: PlayerKeybindings
    isFullscreen: boolean
    isMiniPlayer: boolean
    /**
     * Lets the caller rule out actions that are unavailable at the moment, so that the next action
     * with the same key gets its turn. If omitted, every action counts as possible.
     */
    isPossible?: (action: PlayerKeyAction) => boolean
}

/** Keys that take precedence over the user's bindings. */
const FIXED_KEYS: { [code: string]: PlayerKeyCommand } = {
    Space: { type: "togglePlay" },
    Enter: { type: "togglePlay" },
    Home: { type: "seekToStart" },
    End: { type: "seekToEnd" },
    Comma: { type: "stepFrame", direction: -1 },
    Period: { type: "stepFrame", direction: 1 },
}

interface ActionTraits {
    seeks?: boolean
    /** Whether the action repeats while its key is held. */
    whileHeld?: boolean
}

/** The order matters: if several actions have the same key, the first available one runs. */
const ACTIONS: Record<PlayerKeyAction, ActionTraits> = {
    seekForward: { seeks: true, whileHeld: true },
    seekBackward: { seeks: true, whileHeld: true },
    seekForwardFine: { seeks: true, whileHeld: true },
    seekBackwardFine: { seeks: true, whileHeld: true },
    nextChapter: { seeks: true },
    previousChapter: { seeks: true },
    volumeUp: { whileHeld: true },
    volumeDown: { whileHeld: true },
    mute: {},
    cycleSubtitles: {},
    cycleAudio: {},
    nextEpisode: {},
    previousEpisode: {},
    fullscreen: {},
    pictureInPicture: {},
    takeScreenshot: {},
    openInSight: {},
    statsForNerds: {},
    increaseSpeed: { whileHeld: true },
    decreaseSpeed: { whileHeld: true },
}

/**
 * `Object.keys` returns these names in the order in which `ACTIONS` lists them, and the search in
 * `findKeyCommand` relies on that.
 */
const ACTION_NAMES = Object.keys(ACTIONS) as PlayerKeyAction[]

export function isSeeking(command: PlayerKeyCommand): boolean {
    if (command.type === "action") return !!ACTIONS[command.action].seeks
    // A new command type that seeks has to be added here by hand, because the type checker doesn't
    // report one that is absent.
    return ["seekToStart", "seekToEnd", "seekToFraction", "stepFrame"].includes(command.type)
}

export function repeatsWhileHeld(command: PlayerKeyCommand): boolean {
    if (command.type === "action") return !!ACTIONS[command.action].whileHeld
    return ["stepFrame", "boostVolume"].includes(command.type)
}

/** Returns the command for a key press. Undefined if the player doesn't handle the key. */
export function findKeyCommand(
    press: KeyPress,
    { bindings, isFullscreen, isMiniPlayer, isPossible = () => true }: KeySituation,
) {
    const { code, shiftKey, ctrlKey, altKey, metaKey } = press
    if (ctrlKey || altKey || metaKey) return undefined
    // With Shift, only the two volume keys do anything, so Shift with the `seekForward` key
    // doesn't seek.
    if (shiftKey) return findBoost(code, bindings)
    // `isPossible` isn't asked here, and fixed keys such as Space have no effect.
    if (isMiniPlayer) return code === bindings.fullscreen.key ? toCommand("fullscreen", bindings) : undefined
    // Outside fullscreen, Escape continues to the bindings below like other keys.
    if (code === "Escape" && isFullscreen) return { type: "exitFullscreen" } satisfies PlayerKeyCommand

    const digit = code.match(/^Digit(\d)$/)?.[1]
    // Digit0 gets here too, because the matched string "0" is truthy. Digit7 gives a share of 0.7.
    if (digit) return { type: "seekToFraction", share: Number(digit) / 10 } satisfies PlayerKeyCommand
    const action = ACTION_NAMES.find((name) => bindings[name].key === code && isPossible(name))
    return FIXED_KEYS[code] ?? (action && toCommand(action, bindings))
}

function findBoost(code: string, { volumeUp, volumeDown }: PlayerKeybindings): PlayerKeyCommand | undefined {
    if (code === volumeUp.key) return { type: "boostVolume", direction: 1 }
    if (code === volumeDown.key) return { type: "boostVolume", direction: -1 }
}

function toCommand(action: PlayerKeyAction, bindings: PlayerKeybindings): PlayerKeyCommand {
    // A binding without a value yields 0.
    return { type: "action", action, value: bindings[action].value ?? 0 }
}
