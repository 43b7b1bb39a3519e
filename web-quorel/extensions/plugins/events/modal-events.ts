import type { PluginModalContent } from "@/core/records/plugin-modal"
import { readMembers, readRecord, readText } from "@/core/socket/plugin-event-reader"
import { asNodes } from "../components/plugin-properties"
import { pluginEventListener, pluginEventSender } from "./plugin-event-hooks"

export const usePluginModalClosedEvent = pluginEventSender("ModalClosed", "modal:closed")

const readContent = readRecord<PluginModalContent>({
    title: readText,
    description: readText,
    className: readText,
    components: asNodes,
})

export const usePluginModalUpdatedListener = pluginEventListener("modal:updated", (sent) => {
    const { action, ...content } = readMembers(sent)
    const isSent = ([name]: [name: string, value: unknown]) => name in content
    // Keep only the members that were sent. Otherwise, an update would clear the others.
    return { action: readText(action), ...Object.fromEntries(Object.entries(readContent(content)).filter(isSent)) }
})
