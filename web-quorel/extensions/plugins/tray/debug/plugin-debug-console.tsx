/*
 * Shows a plugin's log lines in a floating window that can be dragged, resized, filtered and
 * copied from. The lines belong to the parent: the buttons for clearing and closing only call
 * back, and the window changes once new props arrive. Position, height, level and search text are
 * local state. Dragging stores a wanted frame, and each render fits that frame into the current
 * viewport.
 */
import { Copy, Eraser, X } from "lucide-react"
import { useDeferredValue, useMemo, useState } from "react"
import { createPortal } from "react-dom"
import { copyToClipboard } from "@/core/browser/clipboard"
import { toast } from "@/core/browser/toast"
import { Button } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { useViewport } from "@/ui/foundation/use-viewport"
import { NamedIconButton, type NamedIconButtonProps } from "@/ui/overlays/named-icon-button"
import { useDrag } from "../../use-drag"
import { getConsoleWidth, getFirstFrame, keepInViewport, moveFrame, resizeFrame } from "./console-frame"
import {
    DEBUG_LOG_LEVELS,
    type DebugLogLevel,
    formatDebugLogLine,
    type PluginDebugLogEntry,
    selectDebugLogs,
} from "./plugin-debug-log"
import { PluginDebugLogRow } from "./plugin-debug-log-row"
import { useStickToBottom } from "./use-stick-to-bottom"

export interface PluginDebugConsoleProps {
    extensionId: string
    /**
     * If this is missing or empty, the ID is shown instead.
     */
    extensionName?: string | null
    /**
     * All lines, unfiltered. Copying and the total count use these, and the filter affects only
     * the list.
     */
    logs: PluginDebugLogEntry[]
    /** Index among the open consoles. */
    index: number
    onClear: () => void
    onClose: () => void
}

/** A movable window with the logs of one plugin. */
export function PluginDebugConsole({ logs, index, ...plugin }: PluginDebugConsoleProps) {
    const viewport = useViewport()
    // The index matters only for the first render. When it changes later, the console stays where
    // it is.
    const [wantedFrame, setWantedFrame] = useState(() => getFirstFrame(index, viewport))
    // The fitted frame isn't stored, so a console that had to shrink or move returns to its wanted
    // place once the viewport grows again, unless it was dragged meanwhile.
    const frame = keepInViewport(wantedFrame, viewport)
    // Starts from the fitted frame, not the wanted one. Otherwise, the console would jump when a
    // drag begins in a viewport that has become smaller.
    const move = useDrag({ x: frame.left, y: frame.top }, (to) => setWantedFrame(moveFrame(frame, to, viewport)))
    // The height takes the place of the y coordinate, so dragging the edge up by 40 turns 520 into
    // 480. The x coordinate is ignored.
    const resize = useDrag({ x: 0, y: frame.height }, ({ y }) => setWantedFrame(resizeFrame(frame, y, viewport)))

    // In the body, no ancestor in the tray can clip the console or, by a transform, become the
    // reference for its fixed position.
    return createPortal(
        <section
            aria-label={`Debug logs of ${plugin.extensionName || plugin.extensionId}`}
            className="surface-float fixed z-console flex flex-col overflow-hidden rounded-xl bg-paper"
            style={{ ...frame, width: getConsoleWidth(viewport) }}
        >
            <div className="cursor-move touch-none select-none" {...move.handle}>
                <ConsoleHeader logs={logs} {...plugin} />
            </div>
            <ConsoleLogs logs={logs} />
            <div
                className="absolute inset-x-0 bottom-0 h-2 cursor-ns-resize touch-none transition-colors hover:bg-white/10"
                {...resize.handle}
            />
        </section>,
        document.body,
    )
}

function ConsoleHeader({ extensionId, extensionName, logs, onClear, onClose }: Omit<PluginDebugConsoleProps, "index">) {
    // Joins the lines in the order of `logs`, whatever the filter shows, because the header
    // doesn't know the filter.
    const copyAll = () =>
        copyToClipboard(logs.map(formatDebugLogLine).join("\n")).catch(() => toast.error("Failed to copy logs"))
    return (
        <header className="flex items-center gap-1 border-b py-2 pr-2 pl-4">
            <div className="min-w-0 flex-1">
                <p className="truncate font-semibold text-sm">{extensionName || extensionId}</p>
                <p className="truncate font-mono text-muted text-xs">{extensionId}</p>
            </div>
            <HeaderButton label="Copy" icon={<Copy />} onClick={copyAll} />
            <HeaderButton label="Clear" icon={<Eraser />} onClick={onClear} />
            <HeaderButton label="Close" icon={<X />} onClick={onClose} />
        </header>
    )
}

function HeaderButton(button: NamedIconButtonProps) {
    // The fixed props follow the spread, so a caller can't override the common look.
    return <NamedIconButton {...button} intent="gray-basic" size="sm" rounded className="text-base" />
}

function ConsoleLogs({ logs }: Pick<PluginDebugConsoleProps, "logs">) {
    const [level, setLevel] = useState<DebugLogLevel>("all")
    const [search, setSearch] = useState("")
    // Typing stays fluent with many rows: the input updates at once, and the list follows in a
    // render of lower priority.
    const wanted = useDeferredValue(search)
    // Depends on the identity of `logs`, so the parent must pass a new array for new lines.
    // Changing the old one in place would leave the list outdated.
    const shown = useMemo(() => selectDebugLogs(logs, level, wanted), [logs, level, wanted])
    // The count alone isn't enough: once the log is full, a new line replaces the oldest and the
    // count stays the same, but the last ID changes. Without any rows, the key is "0 undefined".
    const view = useStickToBottom<HTMLDivElement>(`${shown.length} ${shown.at(-1)?.id}`)

    return (
        <>
            <div className="flex flex-wrap items-center gap-2 border-b p-2">
                <TextInput
                    aria-label="Search logs"
                    placeholder="Search logs..."
                    size="sm"
                    value={search}
                    onValueChange={setSearch}
                    fieldClass="w-auto min-w-40 flex-1"
                />
                <div className="flex">
                    {DEBUG_LOG_LEVELS.map((each) => (
                        <Button
                            key={each}
                            size="xs"
                            intent="gray-basic"
                            aria-pressed={each === level}
                            className="aria-pressed:bg-subtle-highlight aria-pressed:text-white"
                            onClick={() => setLevel(each)}
                        >
                            {each}
                        </Button>
                    ))}
                </div>
                <span className="text-muted text-xs tabular-nums">
                    {shown.length}/{logs.length}
                </span>
            </div>
            <div {...view} className="min-h-0 flex-1 select-text overflow-y-auto overscroll-contain pb-2">
                {shown.length > 0 ? (
                    <ol>
                        {shown.map((entry) => (
                            <PluginDebugLogRow key={entry.id} entry={entry} />
                        ))}
                    </ol>
                ) : (
                    <p className="py-10 text-center text-muted text-sm">No logs</p>
                )}
            </div>
        </>
    )
}
