import type { Rectangle } from "electron"
import type { RecordedFrame } from "./page-recording"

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

/** Commands that a test or tool sends to an application that it has started, over Node's IPC channel. */
export interface DriverCommands {
    windows(): Result<DrivenWindow[]>
    load(window: number, address: string): Result<void>
    /** Evaluates code in the page and returns the result. Promises are awaited. */
    run(window: number, code: string): Result<unknown>
    /** Returns a screenshot of the page as base64-encoded PNG. */
    shot(window: number): Result<string>
    /** Records changes in the page's appearance for `duration` ms. */
    record(window: number, duration: number): Result<RecordedFrame[]>
    /** Sends any command of the Chrome DevTools Protocol to the page. */
    command(window: number, method: string, parameters: object): Result<unknown>
    /** Closes the window as the user would. */
    close(window: number): Result<void>
    /** Enters or leaves full screen as the user would through the operating system. */
    fullScreen(window: number, isFullScreen: boolean): Result<void>
    /** Simulates another program's window covering this one. As on macOS, this emits "hide". */
    cover(window: number): Result<void>
    /** Clicks the tray icon or, if `item` is set, the item with this ID or label in the icon's menu. */
    tray(item?: string): Result<void>
    /** Chooses the item with this ID or label from the menu that opened last. */
    menu(item: string): Result<void>
    seen(): Result<{
        /** URLs and paths that the application has asked the system to open. */
        opened: string[]
        boxes: { title: string; content: string }[]
        clipboard: string
        /** Labels of the items in the menu that opened last. Separators have no label. */
        menu: (string | undefined)[] | undefined
    }>
    quit(): Result<void>
    /** Exits as on a Windows shutdown: windows emit "session-end", but the application emits no "before-quit". */
    endSession(): Result<void>
}

export interface DriverRequest {
    id: number
    order: keyof DriverCommands
    args: unknown[]
}

export type DriverAnswer = { id: number; value: unknown } | { id: number; error: string }
