import { useAtomValue, useSetAtom } from "jotai"
import { memo, useEffect, useRef } from "react"
import type { WatchPartyChatMessage } from "@/core/records/covena"
import { ScrollArea } from "@/ui/fields/scroll-area"
import { cn } from "@/ui/foundation/class-names"
import { languageOf } from "@/ui/media/media-text"
import { useWatchPartySession } from "../covena-state"
import {
    watchPartyChatCollapsedAtom,
    watchPartyChatMessagesAtom,
    watchPartyChatUnreadCountAtom,
} from "../watch-party-chat-state"
import { WatchPartyChatComposer } from "./watch-party-chat-composer"

/** Shows the watch party's messages, and the input below them. */
export function WatchPartyChatMessages({ className }: { className?: string }) {
    const messages = useAtomValue(watchPartyChatMessagesAtom)
    const isRead = !useAtomValue(watchPartyChatCollapsedAtom)
    const setUnreadCount = useSetAtom(watchPartyChatUnreadCountAtom)
    const { currentUserPeerId } = useWatchPartySession()
    const list = useRef<HTMLDivElement>(null)

    useEffect(() => {
        if (isRead) setUnreadCount(0)
    }, [isRead, setUnreadCount])

    // biome-ignore lint/correctness/useExhaustiveDependencies: also scroll when a message arrives
    useEffect(() => {
        if (isRead) list.current?.scrollTo({ top: list.current.scrollHeight, behavior: "smooth" })
    }, [isRead, messages])

    return (
        <div className={cn("flex flex-col gap-3", className)}>
            {messages.length > 0 ? (
                <ScrollArea viewportRef={list} className="min-h-0 grow">
                    <ol aria-live="polite" className="space-y-1 pr-2">
                        {messages.map((message) => (
                            <Message
                                key={message.messageId}
                                message={message}
                                isMine={!!message.peerId && message.peerId === currentUserPeerId}
                            />
                        ))}
                    </ol>
                </ScrollArea>
            ) : (
                <p className="grid grow place-items-center text-muted text-sm">No messages yet</p>
            )}
            <WatchPartyChatComposer isRead={isRead} />
        </div>
    )
}

interface MessageProps {
    message: WatchPartyChatMessage
    isMine: boolean
}

/** Memoized, so that a new message doesn't re-render all earlier ones. */
const Message = memo(function Message({ message, isMine }: MessageProps) {
    const { peerId, username, message: text, timestamp } = message
    return (
        <li className={cn("rounded-lg px-3 py-2 text-sm", isMine && "bg-subtle-highlight")}>
            <div className="flex items-baseline justify-between gap-3 text-muted text-xs">
                <span className="wrap-anywhere font-semibold">
                    {isMine ? "Me" : username}
                    {peerId === "host" && " (Host)"}:
                </span>
                {timestamp && (
                    <time dateTime={timestamp} className="shrink-0 tabular-nums">
                        {new Date(timestamp).toLocaleTimeString([], { hour: "2-digit", minute: "2-digit" })}
                    </time>
                )}
            </div>
            <p lang={languageOf(text)} className="wrap-anywhere select-text whitespace-pre-wrap">
                {text}
            </p>
        </li>
    )
})
