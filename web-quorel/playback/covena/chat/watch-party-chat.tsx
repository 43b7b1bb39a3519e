import { useAtom, useAtomValue } from "jotai"
import { ChevronDown, ChevronUp, MessageCircle } from "lucide-react"
import { cn } from "@/ui/foundation/class-names"
import { isInWatchPartyAtom } from "../covena-state"
import {
    watchPartyChatCollapsedAtom,
    watchPartyChatInPlayerAtom,
    watchPartyChatUnreadCountAtom,
} from "../watch-party-chat-state"
import { WatchPartyChatMessages } from "./watch-party-chat-messages"

interface WatchPartyChatProps {
    /**
     * "fixed" is a floating panel in the window's corner. "videocore" shows only the messages and the input, for the
     * player's own panel.
     */
    layout?: "fixed" | "videocore"
}

export function WatchPartyChat({ layout = "fixed" }: WatchPartyChatProps) {
    const isInWatchParty = useAtomValue(isInWatchPartyAtom)
    const isInPlayer = useAtomValue(watchPartyChatInPlayerAtom)
    if (!isInWatchParty) return null
    // Leaves space for the close button of the player's panel.
    if (layout === "videocore") return <WatchPartyChatMessages className="h-[calc(70dvh-1.75rem)] pt-9" />
    return !isInPlayer && <FloatingChat />
}

function FloatingChat() {
    const [isCollapsed, setCollapsed] = useAtom(watchPartyChatCollapsedAtom)
    const Chevron = isCollapsed ? ChevronUp : ChevronDown
    return (
        <section
            aria-label="Watch Party Chat"
            className={cn(
                "surface-float fixed bottom-(--lower-edge) left-20 z-float mb-4 hidden max-h-[calc(100dvh-var(--title-bar-height)-var(--lower-edge)-2rem)] flex-col overflow-hidden rounded-xl ease-settle motion-safe:transition-[width,height] motion-safe:duration-300 lg:flex",
                isCollapsed ? "h-14 w-64" : "h-125 w-100",
            )}
        >
            <button
                type="button"
                aria-expanded={!isCollapsed}
                className="flex h-13.5 shrink-0 cursor-pointer items-center gap-2.5 px-4 text-left font-semibold text-sm inset-focus-ring hover:bg-subtle"
                onClick={() => setCollapsed(!isCollapsed)}
            >
                <MessageCircle aria-hidden="true" className="size-4.5 text-muted" />
                <span className="grow whitespace-nowrap">Watch Party Chat</span>
                {isCollapsed && <UnreadBadge />}
                <Chevron aria-hidden="true" className="size-4.5 text-muted" />
            </button>
            {/* The chat always has the width of the open panel, so that the text doesn't rewrap while the panel grows. */}
            <div inert={isCollapsed} className="min-h-0 w-[calc(25rem-2px)] grow border-t">
                <WatchPartyChatMessages className="h-full p-3" />
            </div>
        </section>
    )
}

function UnreadBadge() {
    const count = useAtomValue(watchPartyChatUnreadCountAtom)
    if (count === 0) return null
    return (
        <span
            role="status"
            className="grid h-5 min-w-5 place-items-center rounded-full bg-red-600 px-1 text-white text-xs tabular-nums motion-safe:animate-bounce"
        >
            {count > 9 ? "9+" : count}
        </span>
    )
}
