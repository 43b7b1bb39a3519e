import type { Rectangle } from "electron"
import type { FilmFrame } from "./page-film"

export interface DrivenWindow {
    id: number
    url: string
    visible: boolean
    minimized: boolean
    maximized: boolean
    fullScreen: boolean
    bounds: Rectangle
}

type Result<Value> = Value | Promise<Value>

/** What a test or a tool that has started the application can order over its message channel. */
export interface DriverOrders {
    windows(): Result<DrivenWindow[]>
    load(window: number, address: string): Result<void>
    /** Runs code in the page and gives its value, awaited. */
    run(window: number, code: string): Result<unknown>
    /** A picture of the page: PNG, in base64. */
    shot(window: number): Result<string>
    /** What the page shows from now on, for so many milliseconds. */
    film(window: number, duration: number): Result<FilmFrame[]>
    /** Any command of the engine's debugging protocol. */
    command(window: number, method: string, parameters: object): Result<unknown>
    /** The user closes the window. */
    close(window: number): Result<void>
    /** The user puts it in full screen or takes it out, by the system's own means. */
    fullScreen(window: number, isFullScreen: boolean): Result<void>
    /** Another program's window covers it, on macOS. */
    cover(window: number): Result<void>
    /** Clicks the tray's icon, or the item of its menu with this id or label. */
    tray(item?: string): Result<void>
    /** Chooses the item with this id or label from the menu that popped up last. */
    menu(item: string): Result<void>
    seen(): Result<{
        /** Addresses handed to the system. */
        opened: string[]
        boxes: { title: string; content: string }[]
        clipboard: string
        /** The labels of the menu that popped up last; separators have none. */
        menu: (string | undefined)[] | undefined
    }>
    quit(): Result<void>
    /** Ends the application as Windows does when it shuts down: only its windows hear of it. */
    endSession(): Result<void>
}

export interface DriverRequest {
    id: number
    order: keyof DriverOrders
    args: unknown[]
}

export type DriverAnswer = { id: number; value: unknown } | { id: number; error: string }
