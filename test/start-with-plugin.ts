import { until } from "../tools/running-application"
import { isServerRunning, startApplication } from "./start-application"

interface PluginEvent {
    type: string
    extensionId?: string
    payload: { [name: string]: unknown; events?: PluginEvent[] }
}

/** Starts the application and returns functions for testing a plugin. */
export async function startWithPlugin(extensionId: string) {
    const application = await startApplication()
    const { id } = await application.mainWindow()
    await until("the server", () => isServerRunning(application))
    return {
        run: (code: string) => application.execute("run", id, code),
        pressEnter: async () => {
            const key = { key: "Enter", code: "Enter", windowsVirtualKeyCode: 13, text: "\r" }
            for (const type of ["keyDown", "keyUp"])
                await application.execute("command", id, "Input.dispatchKeyEvent", { type, ...key })
        },
        /** Closes the socket. The page reconnects automatically. */
        endConnection: () => application.server("DELETE", "/stand-in/events"),
        push: (type: string, payload: unknown) =>
            application.server("POST", "/stand-in/events", { type, payload, extensionId }),
        /** Returns the events that the page has sent to this plugin in particular, not to all plugins. */
        told: async (): Promise<PluginEvent[]> => {
            const messages = (await application.server("GET", "/stand-in/messages")) as {
                type: string
                payload: PluginEvent
            }[]
            const events = messages.filter(({ type }) => type === "plugin").map(({ payload }) => payload)
            return events
                .flatMap((event) => event.payload.events ?? [event])
                .filter((event) => event.extensionId === extensionId)
        },
    }
}
