import { SendHorizontal } from "lucide-react"
import { type KeyboardEvent, useEffect, useRef, useState } from "react"
import { useCovenaSendChatMessage } from "@/core/api/covena"
import { createLogger } from "@/core/browser/logger"
import { IconButton } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"

const log = createLogger("WATCH PARTY CHAT")

/** The field has the focus as soon as the chat is read. */
export function WatchPartyChatComposer({ isRead }: { isRead: boolean }) {
    const [text, setText] = useState("")
    const field = useRef<HTMLInputElement>(null)
    const { mutate, isPending } = useCovenaSendChatMessage()
    const message = text.trim()

    useEffect(() => {
        if (isRead) field.current?.focus({ preventScroll: true })
    }, [isRead])

    const send = () => {
        if (!message || isPending) return
        field.current?.focus()
        mutate(
            { message },
            {
                onSuccess: () => setText(""),
                onError: (error) => log.error("Failed to send message:", error),
            },
        )
    }
    const sendByEnter = (event: KeyboardEvent) => {
        // The one that ends an input method's composition belongs to the text.
        if (event.key !== "Enter" || event.nativeEvent.isComposing) return
        event.preventDefault()
        if (!event.shiftKey) send()
    }

    return (
        <div className="flex items-center gap-2">
            <TextInput
                ref={field}
                aria-label="Message"
                placeholder="Type a message..."
                autoComplete="off"
                // Disabled, it would lose the focus, and what is typed meanwhile would steer the player.
                readOnly={isPending}
                value={text}
                onValueChange={setText}
                onKeyDown={sendByEnter}
            />
            <IconButton
                aria-label="Send"
                intent="gray-subtle"
                size="lg"
                icon={<SendHorizontal className="size-4.5" />}
                disabled={!message || isPending}
                onClick={send}
            />
        </div>
    )
}
