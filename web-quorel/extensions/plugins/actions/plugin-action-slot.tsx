import { type ReactNode, useCallback, useState } from "react"
import type { PluginActionItem, PluginActionShare } from "@/core/records/plugin-action"
import type { PluginActionContext } from "@/core/socket/plugin-event-payloads"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { usePluginActionClickedEvent } from "../events/action-events"
import { exchangeShare, withoutShare } from "../plugin-shares"
import { usePluginQuestion } from "../use-plugin-question"
import type { OwnedActionItem, PluginActionsProps } from "./plugin-action-looks"
import { SharedRequest } from "./shared-request"

interface ActionSlot<Props> {
    /** Gives the event that asks the plugins for what they have here. */
    useRequest: () => (payload: Record<string, never>, extensionId: string) => void
    useUpdates: (onUpdate: (share: PluginActionShare, extensionId: string) => void, extensionId: string) => void
    Look: (props: PluginActionsProps & Props) => ReactNode
    /** What the plugin learns of a pick. */
    getContext: (props: Props) => PluginActionContext
    /** Which of the items are for this one of the places. All, without it. */
    accepts?: (item: PluginActionItem, props: Props) => boolean
}

/** Makes the component for one kind of place where plugins have buttons or menu items. */
export function actionSlot<Props extends object = object>({
    useRequest,
    useUpdates,
    Look,
    getContext,
    accepts = () => true,
}: ActionSlot<Props>) {
    const request = new SharedRequest()

    // biome-ignore lint/correctness/noComponentHookFactories: called once for each kind, where modules are evaluated
    return function PluginActionSlot(props: Props) {
        const [items, setItems] = useState<OwnedActionItem[]>([])

        const onUpdate = useLatestCallback((share: PluginActionShare, extensionId: string) => {
            const sent = [...share.buttons, ...share.items].map((item) => ({ ...item, extensionId }))
            setItems((before) => exchangeShare(before, extensionId, sent).filter((item) => accepts(item, props)))
        })
        useUpdates(onUpdate, "")

        const forgetPlugin = useCallback(
            (extensionId: string | null | undefined) => setItems((before) => withoutShare(before, extensionId)),
            [],
        )
        useWebsocketMessageListener({ type: "plugin-unloaded", onMessage: forgetPlugin })

        const askPlugins = useRequest()
        usePluginQuestion(() => request.join(() => askPlugins({}, "")))

        const { sendActionClickedEvent } = usePluginActionClickedEvent()
        if (items.length === 0) return null
        return (
            <Look
                {...props}
                items={items}
                onPick={({ id, extensionId }) =>
                    sendActionClickedEvent({ actionId: id, event: getContext(props) }, extensionId)
                }
            />
        )
    }
}
