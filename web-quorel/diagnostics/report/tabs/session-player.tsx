import { useEffect, useRef, useState } from "react"
import { createLogger } from "@/core/browser/logger"
import type { ReplayEvent } from "@/core/records/issue-report"
import { cn } from "@/ui/foundation/class-names"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { RECORDER_UI_CLASS } from "../../recorder/recorded-logs"

const log = createLogger("SessionPlayer")

/** Delay in ms before the player starts, so that the panel has its final size by then. */
const START_DELAY = 50
const CONTROLLER_HEIGHT = 80
const FULL_SNAPSHOT = 2

const VISIBLE = "opacity: 1 !important; visibility: visible !important"
/** Styles for the replayed page. Without them, animations would leave the page's dialogs invisible. */
const REPLAY_STYLES = [
    `.UI-Modal__overlay { ${VISIBLE} }`,
    `.UI-Modal__content { ${VISIBLE}; transform: none !important }`,
    `[data-radix-portal], [data-radix-popper-content-wrapper] { ${VISIBLE}; pointer-events: auto !important }`,
    "body { pointer-events: auto !important }",
    `.${RECORDER_UI_CLASS} { visibility: hidden !important }`,
    // Skips to the end of animations. Otherwise, pausing the replay would stop a fade-in at its first frame, which is
    // still transparent.
    "* { animation-delay: -1000s !important }",
]

/** Overrides the player's default styles, which are white. */
const PLAYER_LOOK = [
    "[&_.rr-player]:bg-transparent! [&_.rr-player]:shadow-none!",
    "[&_.rr-controller]:rounded-none! [&_.rr-controller]:border-t [&_.rr-controller]:bg-paper! [&_.rr-controller_svg]:fill-current",
    "[&_.rr-timeline>span]:text-foreground! [&_.rr-timeline>span]:text-sm [&_.rr-timeline>span]:tabular-nums",
    "[&_.rr-progress]:border-paper! [&_.rr-progress]:bg-white/15!",
]

/** Svelte methods of the player that are missing in its types. */
interface FrameworkComponent {
    $set: (props: { width: number; height: number }) => void
    $destroy: () => void
}

interface SessionPlayerProps {
    events: ReplayEvent[]
    /** Receives the time in ms since the first event. */
    onTimeChange: (time: number) => void
}

export function SessionPlayer({ events, onTimeChange }: SessionPlayerProps) {
    const panel = useRef<HTMLDivElement>(null)
    const [hasFailed, setFailed] = useState(false)
    const reportTime = useLatestCallback(onTimeChange)

    useEffect(() => {
        const target = panel.current
        if (!target) return
        setFailed(false)
        // A new player starts at the beginning, but doesn't report its time before it plays.
        reportTime(0)
        const ending = new AbortController()
        const start = setTimeout(() => {
            startPlayer(target, events, reportTime, ending.signal).catch((error: unknown) => {
                log.error("Failed to load session replay player", error)
                setFailed(true)
            })
        }, START_DELAY)
        return () => {
            clearTimeout(start)
            ending.abort()
        }
    }, [events, reportTime])

    return (
        <div className="relative h-full">
            <div ref={panel} className={cn("h-full overflow-hidden", PLAYER_LOOK)} />
            {hasFailed && (
                <p className="absolute inset-0 flex items-center justify-center p-4 text-center text-muted text-sm">
                    Failed to load session replay player
                </p>
            )}
        </div>
    )
}

/** Starts the player, which is removed when `ending` is aborted. */
async function startPlayer(
    target: HTMLElement,
    events: ReplayEvent[],
    onTimeChange: (time: number) => void,
    ending: AbortSignal,
): Promise<void> {
    if (!events.some(({ type }) => type === FULL_SNAPSHOT))
        throw new Error("The recording contains no full snapshot of the page")
    const [{ default: Player }] = await Promise.all([import("rrweb-player"), import("rrweb-player/dist/style.css")])
    if (ending.aborted) return

    const getSize = () => ({ width: target.clientWidth, height: target.clientHeight - CONTROLLER_HEIGHT })
    const player = new Player({
        target,
        props: {
            events: events as ConstructorParameters<typeof Player>[0]["props"]["events"],
            ...getSize(),
            autoPlay: false,
            showController: true,
            speedOption: [1, 2],
            skipInactive: true,
            insertStyleRules: REPLAY_STYLES,
        },
    })
    const component = player as unknown as FrameworkComponent
    player.addEventListener("ui-update-progress", () => onTimeChange(player.getReplayer().getCurrentTime()))

    const sizeObserver = new ResizeObserver(() => {
        try {
            component.$set(getSize())
            player.triggerResize()
        } catch (error) {
            log.warning("Failed to resize player", error)
        }
    })
    sizeObserver.observe(target)
    ending.addEventListener("abort", () => {
        sizeObserver.disconnect()
        player.getReplayer().destroy()
        component.$destroy()
        target.replaceChildren()
    })
}
