import { type ReactNode, useCallback, useState } from "react"
import type { PluginActionItem, PluginActions } from "@/core/records/plugin-action"
import type { PluginActionContext } from "@/core/socket/plugin-event-payloads"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { usePluginActionClickedEvent } from "../events/action-events"
import { removePluginItems, replacePluginItems } from "../plugin-items"
import { usePluginContentRequest } from "../use-plugin-content-request"
import type { OwnedActionItem, PluginActionsProps } from "./plugin-action-components"
import { SharedRequest } from "./shared-request"

interface ActionSlot<Props> {
    /** Returns the function that requests the plugins' items for this slot. */
    useRequest: () => (payload: Record<string, never>, extensionId: string) => void
    useUpdates: (onUpdate: (actions: PluginActions, extensionId: string) => void, extensionId: string) => void
    Component: (props: PluginActionsProps & Props) => ReactNode
    /** Returns the context that is sent to the plugin when the user selects an item. */
    getContext: (props: Props) => PluginActionContext
    /** Whether an item belongs in this instance of the slot. By default, all items do. */
    accepts?: (item: PluginActionItem, props: Props) => boolean
}

/** Creates the component for one kind of slot, in which plugins can show buttons or menu items. */
export function actionSlot<Props extends object = object>({
    useRequest,
    useUpdates,
    Component,
    getContext,
    accepts = () => true,
}: ActionSlot<Props>) {
    const request = new SharedRequest()

    // biome-ignore lint/correctness/noComponentHookFactories: called once per kind of slot, when the module loads
    return function PluginActionSlot(props: Props) {
        const [items, setItems] = useState<OwnedActionItem[]>([])

        const onUpdate = useLatestCallback((actions: PluginActions, extensionId: string) => {
            const sent = [...actions.buttons, ...actions.items].map((item) => ({ ...item, extensionId }))
            setItems((before) => replacePluginItems(before, extensionId, sent).filter((item) => accepts(item, props)))
        })
        useUpdates(onUpdate, "")

        const forgetPlugin = useCallback(
            (extensionId: string | null | undefined) => setItems((before) => removePluginItems(before, extensionId)),
            [],
        )
        useWebsocketMessageListener({ type: "plugin-unloaded", onMessage: forgetPlugin })

        const askPlugins = useRequest()
        usePluginContentRequest(() => request.join(() => askPlugins({}, "")))

        const { sendActionClickedEvent } = usePluginActionClickedEvent()
        if (items.length === 0) return null
        return (
            <Component
                {...props}
                items={items}
                onPick={({ id, extensionId }) =>
                    sendActionClickedEvent({ actionId: id, event: getContext(props) }, extensionId)
                }
            />
        )
    }
}
