import type { MpvVortaBridge, MpvVortaMpvOptions, MpvVortaNativeEvent } from "@/core/records/mpv-vorta"

/** IPC channels between the stand-in's code in the page and its code in the main process. */
export const CHANNELS = {
    /**
     * A new document has started to load, so the previous document's players must end. That document may have tried to
     * end them itself, but Chromium can drop a document's last messages.
     */
    begin: "mpv-vorta:begin",
    call: "mpv-vorta:call",
    events: "mpv-vorta:events",
    /** The page has read a frame. */
    taken: "mpv-vorta:taken",
} as const

export type BridgeOperation = Exclude<keyof MpvVortaBridge, "onEvent">

export type Answer = { value: unknown } | { error: string }

type WithoutPlayer<Operation> = Operation extends (playerId: string, ...args: infer Args) => unknown ? Args : never

/** Requests that an engine's process handles, with their parameters. */
export type EngineOperations = {
    [Name in Exclude<
        BridgeOperation,
        "create" | "cancelCreate" | "destroy" | "isVideoFrameReceiverReady" | "startVideoPresenter"
    >]: (...args: WithoutPlayer<NonNullable<MpvVortaBridge[Name]>>) => unknown
} & {
    create(description: MpvVortaMpvOptions): void
    /** Returns a URL from which only pages of the given origin can read the frames. */
    startVideoPresenter(
        presenterId: string,
        size: Parameters<MpvVortaBridge["startVideoPresenter"]>[2],
        origin: string,
    ): Promise<string>
    /** Called when the page has read a frame, so that another one can be sent. */
    countTaken(presenterId: string): void
}

export interface EngineRequest {
    id: number
    operation: keyof EngineOperations
    args: unknown[]
}

export type EngineMessage = ({ id: number } & Answer) | { events: MpvVortaNativeEvent[] }

/** Header of each frame: 64-bit floating-point numbers in this order, in the machine's byte order. */
export const FRAME_HEADER = ["frameId", "width", "height", "timePos", "renderDuration", "sentAt"] as const

export type PictureHead = Record<(typeof FRAME_HEADER)[number], number>
