/*
 * Defines the messages exchanged with the engine's bridge through `window.postMessage`. Incoming
 * events are checked against a table of required fields before they get their type, and outgoing
 * ones are stamped with the shared source marker. Both directions use the same window, so
 * `readWindowMessage` also meets the page's own posts and ignores them, as their types aren't in
 * the table.
 */
import { MPV_VORTA_SOURCE, type MpvVortaPageMessage, type MpvVortaWindowMessage } from "@/core/records/mpv-vorta"

type MessageOf<Type extends MpvVortaWindowMessage["type"]> = Extract<MpvVortaWindowMessage, { type: Type }>

/**
 * Maps a field either to the expected `typeof` result or to a function that checks the value.
 */
type Fields = { [name: string]: "string" | "number" | ((value: unknown) => boolean) }

const PRESENTER_FIELDS: Fields = { playerId: "string", presenterId: "string" }

const isClosable = (value: unknown) => typeof (value as { close?: unknown } | null)?.close === "function"
/**
 * Where `SharedArrayBuffer` isn't defined, naming it in `instanceof` would throw, hence the
 * `typeof` check.
 */
const isShared = (value: unknown) => typeof SharedArrayBuffer !== "undefined" && value instanceof SharedArrayBuffer

/** Required fields of each message type. */
const MESSAGES: { [Type in MpvVortaWindowMessage["type"]]: Fields } = {
    "video-frame": { ...PRESENTER_FIELDS, frameId: "number", frame: isClosable },
    "video-cpu-frame-setup": {
        ...PRESENTER_FIELDS,
        buffer: isShared,
        slotCount: "number",
        frameBytes: "number",
        width: "number",
        height: "number",
        stride: "number",
    },
    "video-cpu-frame": {
        ...PRESENTER_FIELDS,
        frameId: "number",
        bufferIndex: "number",
        width: "number",
        height: "number",
        stride: "number",
        byteLength: "number",
    },
    "video-presenter-stalled": PRESENTER_FIELDS,
    "video-presenter-resumed": PRESENTER_FIELDS,
    "devtools-opening": {},
    "devtools-closed": {},
}

/** Returns undefined if the message is invalid or comes from another window, such as an embedded page. */
export function readWindowMessage({ source, data }: MessageEvent): MpvVortaWindowMessage | undefined {
    // `Object.hasOwn` keeps inherited names such as "toString" from passing as message types.
    if (source !== window || data?.source !== MPV_VORTA_SOURCE || !Object.hasOwn(MESSAGES, data.type)) return undefined
    const fields = MESSAGES[data.type as MpvVortaWindowMessage["type"]]
    // Optional fields such as `timePos` aren't in the table and pass through unchecked.
    const isComplete = Object.entries(fields).every(([name, kind]) =>
        typeof kind === "string" ? typeof data[name] === kind : kind(data[name]),
    )
    return isComplete ? data : undefined
}

export type VideoFrameMessage = MessageOf<"video-frame">
export type CpuFrameSetup = MessageOf<"video-cpu-frame-setup">
export type CpuFrameMessage = MessageOf<"video-cpu-frame">

export function postToBridge(message: MpvVortaPageMessage): void {
    window.postMessage({ source: MPV_VORTA_SOURCE, ...message }, "*")
}
