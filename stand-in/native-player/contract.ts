import type { MpvVortaBridge, MpvVortaMpvOptions, MpvVortaNativeEvent } from "@/core/records/mpv-vorta"

/** The package's own channels between its half in the page and its half in the main process. */
export const CHANNELS = {
    /** A document has begun. What the one before it said of its engines as it ended, Chromium may have dropped. */
    begin: "mpv-vorta:begin",
    call: "mpv-vorta:call",
    events: "mpv-vorta:events",
    /** The page has read a picture. */
    taken: "mpv-vorta:taken",
} as const

export type BridgeOperation = Exclude<keyof MpvVortaBridge, "onEvent">

export type Answer = { value: unknown } | { error: string }

type WithoutPlayer<Operation> = Operation extends (playerId: string, ...args: infer Args) => unknown ? Args : never

/** What an engine's process is asked, with what it gets. */
export type EngineOperations = {
    [Name in Exclude<
        BridgeOperation,
        "create" | "cancelCreate" | "destroy" | "isVideoFrameReceiverReady" | "startVideoPresenter"
    >]: (...args: WithoutPlayer<NonNullable<MpvVortaBridge[Name]>>) => unknown
} & {
    create(description: MpvVortaMpvOptions): void
    /** Gives the address of the pictures, which only a page of this origin may read. */
    startVideoPresenter(
        presenterId: string,
        size: Parameters<MpvVortaBridge["startVideoPresenter"]>[2],
        origin: string,
    ): Promise<string>
    /** Another picture may be on its way. */
    countTaken(presenterId: string): void
}

export interface EngineRequest {
    id: number
    operation: keyof EngineOperations
    args: unknown[]
}

export type EngineMessage = ({ id: number } & Answer) | { events: MpvVortaNativeEvent[] }

/** Before each picture: numbers of 8 bytes in this order, as the machine writes them. */
export const PICTURE_HEAD = ["frameId", "width", "height", "timePos", "renderDuration", "sentAt"] as const

export type PictureHead = Record<(typeof PICTURE_HEAD)[number], number>
