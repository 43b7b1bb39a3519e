/*
 * Carries out the commands that a parent process sends and answers each with its result or an
 * error. A request names an entry of `orders`, which `carryOut` looks up and awaits, and the
 * answer repeats the request's `id`. Requests aren't queued: a quick command can be answered while
 * an earlier, slower one is still running, so the parent must match answers by `id`.
 */
import { app } from "./app"
import { BrowserWindow } from "./browser-window"
import { requests } from "./desktop-services"
import type { DriverAnswer, DriverCommands, DriverRequest } from "./driver-commands"
import { getOpenMenu } from "./menu"
import { getTray } from "./tray"

/**
 * Throws for an unknown ID, which `carryOut` turns into an error answer.
 */
const findWindow = (id: number) => {
    const window = BrowserWindow.getAllWindows().find((each) => each.id === id)
    if (!window) throw new Error(`There is no window ${id}`)
    return window
}

const orders: DriverCommands = {
    windows: () =>
        BrowserWindow.getAllWindows().map((window) => ({
            id: window.id,
            url: window.webContents.getURL(),
            visible: window.isVisible(),
            minimized: window.isMinimized(),
            maximized: window.isMaximized(),
            fullScreen: window.isFullScreen(),
            bounds: window.getBounds(),
        })),
    load: (id, address) => findWindow(id).loadURL(address),
    async run(id, expression) {
        const { command } = findWindow(id).webContents
        // The result isn't requested by value here, because that would fail for a window object.
        // Primitives arrive with their value anyway: `1 + 1` has no `objectId`, so 2 is returned
        // without a second command.
        const { result, exceptionDetails } = await command("Runtime.evaluate", {
            expression,
            awaitPromise: true,
            userGesture: true,
        })
        if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text)
        // A window object, such as the result of `window.open`, can't be serialized, so its value is undefined.
        if (!result.objectId || result.className === "Window") return result.value
        // Any other object, such as `{ a: 1 }`, is only a reference so far. Calling a function on
        // it that returns `this`, by value, fetches its content.
        const copy = { objectId: result.objectId, functionDeclaration: "function () { return this }" }
        return (await command("Runtime.callFunctionOn", { ...copy, returnByValue: true })).result.value
    },
    shot: async (id) => (await findWindow(id).webContents.command("Page.captureScreenshot")).data,
    record: (id, duration) => findWindow(id).webContents.record(duration),
    command: (id, method, parameters) => findWindow(id).webContents.command(method as "Page.enable", parameters),
    close: (id) => findWindow(id).close(),
    fullScreen: (id, isFullScreen) => findWindow(id).setFullScreen(isFullScreen),
    cover: (id) => findWindow(id).cover(),
    tray(item) {
        if (item === undefined) getTray().emit("click")
        else getTray().choose(item)
    },
    menu(item) {
        const menu = getOpenMenu()
        if (!menu) throw new Error("No menu has popped up")
        menu.choose(item)
    },
    seen: () => ({ ...requests, menu: getOpenMenu()?.items.map(({ label }) => label) }),
    quit: () => app.quit(),
    endSession() {
        for (const window of BrowserWindow.getAllWindows()) window.emit("session-end")
        app.exit()
    },
}

/**
 * If `DESKTOP_DRIVEN` is set, the parent process can control the application over Node's IPC channel. When the channel
 * closes, the application quits.
 */
export function handleDriverCommands() {
    if (!process.env.DESKTOP_DRIVEN || !process.send) return
    process.on("message", async (request: DriverRequest) => {
        const answer = await carryOut(request)
        // The channel may have closed while the command ran, and then the answer can't be
        // delivered.
        if (process.connected) process.send?.(answer)
    })
    process.once("disconnect", () => app.quit())
}

/**
 * A failing command or an unknown name becomes an answer with `error` instead of a rejection,
 * which the message listener wouldn't catch.
 */
async function carryOut({ id, order, args }: DriverRequest): Promise<DriverAnswer> {
    try {
        return { id, value: await (orders[order] as (...args: unknown[]) => unknown)(...args) }
    } catch (error) {
        return { id, error: String(error) }
    }
}
