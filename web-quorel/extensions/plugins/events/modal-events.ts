import { pluginEventListener, pluginEventSender } from "./plugin-event-hooks"

export const usePluginModalClosedEvent = pluginEventSender("ModalClosed", "modal:closed")

export const usePluginModalUpdatedListener = pluginEventListener("modal:updated")
