import { useAtom } from "jotai"
import { SendHorizontal } from "lucide-react"
import { type KeyboardEvent, useEffect, useRef } from "react"
import { useCovenaSendChatMessage } from "@/core/api/covena"
import { createLogger } from "@/core/browser/logger"
import { IconButton } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { watchPartyChatDraftAtom } from "../watch-party-chat-state"

const log = createLogger("WATCH PARTY CHAT")

/** The input for chat messages. Takes the focus when the chat opens. */
export function WatchPartyChatComposer({ isRead }: { isRead: boolean }) {
    const [text, setText] = useAtom(watchPartyChatDraftAtom)
    const field = useRef<HTMLInputElement>(null)
    const { mutateAsync, isPending } = useCovenaSendChatMessage()
    const message = text.trim()

    useEffect(() => {
        if (isRead) field.current?.focus({ preventScroll: true })
    }, [isRead])

    const send = () => {
        if (!message || isPending) return
        field.current?.focus()
        mutateAsync({ message }).then(
            // Clear only the sent text. If the chat was closed and reopened, the user may have entered another message
            // since.
            () => setText((now) => (now === text ? "" : now)),
            (error) => log.error("Failed to send message:", error),
        )
    }
    const sendByEnter = (event: KeyboardEvent) => {
        if (event.key !== "Enter") return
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
                // Don't disable the field: it would lose the focus, and the next keys would control the player.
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
