/*
 * Defines the events of a player and translates engine properties into them. `emitPropertyEvent`
 * looks up the property name in a table and calls the function found there, which converts the raw
 * value and emits through the `emit` it is given. Numbers that are missing or not finite become
 * null. Properties without an entry are ignored here.
 */
import type { MpvVortaNativeEvent, MpvVortaTrackKind } from "@/core/records/mpv-vorta"
import type { MpvTrack } from "@/core/state/mpv-core"
import { toFiniteOrNull, toMpvFlag } from "./mpv-values"

/** Events that a player emits. Times are in seconds. */
export interface MpvVortaPlayerEvents {
    /** Every event, exactly as the engine sent it. */
    raw: MpvVortaNativeEvent
    error: { message: string }
    property: { name: string; value: unknown }
    position: { position: number | null }
    duration: { duration: number | null }
    /**
     * Has no entry in the table below: the player emits it when its own pause state changes.
     */
    paused: { paused: boolean }
    speed: { speed: number | null }
    /** Volume in percent. */
    volume: { volume: number | null }
    mute: { muted: boolean }
    tracks: { tracks: MpvTrack[] }
    cache: { state: unknown }
    subtitle: { text: string | null; start: number | null; end: number | null }
    state: { state: string }
    /**
     * `name` tells which counter changed, because several share this event. The presenter's own
     * drop counters use it too.
     */
    frameDrops: { name: string; value: number | null }
    /**
     * `id` is passed on as the engine reports it, without conversion.
     */
    trackSelection: { kind: MpvVortaTrackKind; id: unknown }
    ended: Pick<MpvVortaNativeEvent, "reason" | "error" | "value">
    pip: { enabled: boolean }
}

type Emit = <Name extends keyof MpvVortaPlayerEvents>(name: Name, payload: MpvVortaPlayerEvents[Name]) => void

/**
 * Serves two properties, so `state` may be emitted twice with the same value. A value of "yes"
 * gives "idle" and false gives "active".
 */
const emitIdle = (emit: Emit, value: unknown) => emit("state", { state: toMpvFlag(value) ? "idle" : "active" })
/**
 * Two properties with different kinds of value share this event, so listeners must check what
 * `state` contains.
 */
const emitCache = (emit: Emit, state: unknown) => emit("cache", { state })
const emitDrops = (emit: Emit, value: unknown, name: string) =>
    emit("frameDrops", { name, value: toFiniteOrNull(value) })
const emitSelection = (kind: MpvVortaTrackKind) => (emit: Emit, id: unknown) => emit("trackSelection", { kind, id })

/** Functions that emit the event for a changed property, keyed by property name. */
const PROPERTY_EVENTS: { [name: string]: (emit: Emit, value: unknown, name: string) => void } = {
    "time-pos": (emit, value) => emit("position", { position: toFiniteOrNull(value) }),
    duration: (emit, value) => emit("duration", { duration: toFiniteOrNull(value) }),
    speed: (emit, value) => emit("speed", { speed: toFiniteOrNull(value) }),
    volume: (emit, value) => emit("volume", { volume: toFiniteOrNull(value) }),
    mute: (emit, value) => emit("mute", { muted: toMpvFlag(value) }),
    "track-list": (emit, value) => emit("tracks", { tracks: Array.isArray(value) ? value : [] }),
    "demuxer-cache-state": emitCache,
    "cache-buffering-state": emitCache,
    "idle-active": emitIdle,
    "core-idle": emitIdle,
    "frame-drop-count": emitDrops,
    "decoder-frame-drop-count": emitDrops,
    "mistimed-frame-count": emitDrops,
    "vo-delayed-frame-count": emitDrops,
    aid: emitSelection("audio"),
    sid: emitSelection("subtitle"),
    vid: emitSelection("video"),
}

export function emitPropertyEvent(emit: Emit, name: string, value: unknown): void {
    // Checks own keys only, so that a name such as "constructor" doesn't find a function inherited
    // from the object prototype.
    if (Object.hasOwn(PROPERTY_EVENTS, name)) PROPERTY_EVENTS[name]?.(emit, value, name)
}
