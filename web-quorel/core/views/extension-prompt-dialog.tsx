import { useAtomValue } from "jotai"
import { lazy, Suspense, useCallback, useEffect, useState } from "react"
import type { ExtensionPrompt } from "../records/extension-prompt"
import { useIsMainTab, useIsMainTabRef, websocketConnectedAtom } from "../socket/socket-state"
import { useWebsocketMessageListener } from "../socket/use-websocket-listener"
import { useWebsocketSender } from "../socket/use-websocket-sender"

const ExtensionPromptPanel = lazy(() => import("./extension-prompt-panel"))

/** Shows the extensions' requests for the user's consent, one at a time and only in the main tab. */
export function ExtensionPromptDialog() {
    const isMainTab = useIsMainTab()
    const isMainTabRef = useIsMainTabRef()
    const isConnected = useAtomValue(websocketConnectedAtom)
    const { sendMessage } = useWebsocketSender()
    const [prompts, setPrompts] = useState<ExtensionPrompt[]>([])
    const [prompt] = prompts

    const receive = useCallback(
        (received: ExtensionPrompt | null | undefined) => {
            if (!received?.id) return
            const { id, expired } = received
            if (expired) setPrompts((prompts) => prompts.filter((prompt) => prompt.id !== id))
            else if (isMainTabRef.current) {
                setPrompts((prompts) => (prompts.some((prompt) => prompt.id === id) ? prompts : [...prompts, received]))
            }
        },
        [isMainTabRef],
    )
    useWebsocketMessageListener({ type: "extension-prompt", onMessage: receive })

    useEffect(() => {
        if (isConnected && isMainTab) sendMessage({ type: "extension-prompt-sync", payload: {} })
    }, [isConnected, isMainTab, sendMessage])

    function answer(allowed: boolean): void {
        if (!prompt?.id) return
        sendMessage({ type: "extension-prompt-response", payload: { id: prompt.id, allowed } })
        setPrompts((prompts) => prompts.filter(({ id }) => id !== prompt.id))
    }

    if (!isMainTab || !prompt) return null
    return (
        <Suspense>
            <ExtensionPromptPanel prompt={prompt} onAnswer={answer} />
        </Suspense>
    )
}
