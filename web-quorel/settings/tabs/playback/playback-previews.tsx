/*
 * Miniature pictures of players and links, built from styled spans. A shared frame gives them the
 * same height and background, and small parts such as the title bar, progress bar and play mark
 * are combined inside it. Nothing here reacts to input or holds state.
 */
import { Link, Play } from "lucide-react"
import type { ReactNode } from "react"
import { cn } from "@/ui/foundation/class-names"

// Small previews of the playback methods, drawn with boxes.

export function PlaybackPreviewFrame({ className, children }: { className?: string; children: ReactNode }) {
    // The picture is hidden from assistive technology, so it adds nothing to the name of a radio
    // it labels. It fades to 60% inside an ancestor with the data-overridden attribute, which the
    // playback panel sets while the built-in player is on.
    return (
        <span
            aria-hidden="true"
            className={cn(
                "relative block h-40 overflow-hidden border-b bg-gray-950 p-4 transition-opacity in-data-overridden:opacity-60",
                className,
            )}
        >
            {children}
        </span>
    )
}

function TitleBar({ children }: { children?: ReactNode }) {
    // The three dots never change or move, so their numbers are good enough as keys.
    return (
        <span className="flex h-5 items-center gap-1 border-white/8 border-b px-2">
            {[0, 1, 2].map((dot) => (
                <span key={dot} className="size-1.5 rounded-full bg-white/20" />
            ))}
            {children}
        </span>
    )
}

/**
 * The class sets the width of the filled part: w-2/5 fills 40% of the bar.
 */
function Progress({ className }: { className: string }) {
    return (
        <span className="block h-1 rounded-full bg-white/10">
            <span className={cn("block h-full rounded-full bg-brand/70", className)} />
        </span>
    )
}

function PlayMark({ className }: { className?: string }) {
    return (
        <span className={cn("grid size-7 place-items-center rounded-full bg-white/15", className)}>
            <Play className="size-3 fill-current text-white/80" />
        </span>
    )
}

/**
 * The column layout is what lets children with grow or m-auto take up the height left between the
 * title bar and the bottom row.
 */
const WINDOW = "flex flex-col rounded-lg border border-white/10 bg-gray-900"

/**
 * The base of both engine previews, which differ just in the watermark and the chip in the title
 * bar.
 */
function PlayerWindow({ watermark, chip }: { watermark: string; chip?: boolean }) {
    return (
        <PlaybackPreviewFrame>
            <span className={cn(WINDOW, "h-full")}>
                <TitleBar>{chip && <span className="ml-2 h-2 w-12 rounded-full bg-white/10" />}</TitleBar>
                {/* Generate the decorative text with CSS, to keep it out of the page's text. */}
                <span
                    data-watermark={watermark}
                    className="grid grow place-items-center font-bold text-2xl text-white/8 tracking-widest before:content-[attr(data-watermark)]"
                />
                <span className="space-y-1.5 p-2">
                    <Progress className="w-2/5" />
                    <span className="flex gap-1">
                        <span className="h-1 w-6 rounded-full bg-white/15" />
                        <span className="h-1 w-10 rounded-full bg-white/10" />
                    </span>
                </span>
            </span>
        </PlaybackPreviewFrame>
    )
}

export const VideoCorePreview = () => <PlayerWindow watermark="HTML5" />
export const MpvCorePreview = () => <PlayerWindow watermark="MPV" chip />

export function DesktopPlayerPreview() {
    // The smaller window is positioned against the frame, which is why the frame must stay
    // relative. Its width is 58% of the frame but at most 13rem. With 16px per rem, a frame of
    // 300px gives 174px, and one of 400px gives 208px instead of 232px.
    return (
        <PlaybackPreviewFrame>
            <span className={cn(WINDOW, "h-full bg-gray-900/50")}>
                <TitleBar />
            </span>
            <span className={cn(WINDOW, "absolute right-6 bottom-6 aspect-video w-[min(58%,13rem)] shadow-float")}>
                <TitleBar />
                <PlayMark className="m-auto" />
                <span className="p-2">
                    <Progress className="w-1/2" />
                </span>
            </span>
        </PlaybackPreviewFrame>
    )
}

export function BrowserPlayerPreview({ disabled = false }: { disabled?: boolean }) {
    // The picture fades further when the method can't be chosen. This changes just the look: the
    // choice itself is blocked by the disabled flag of its option.
    return (
        <PlaybackPreviewFrame className={cn(disabled && "opacity-40")}>
            <span className={cn(WINDOW, "h-full")}>
                <TitleBar>
                    <span className="ml-2 h-3 w-16 self-end rounded-t-md bg-white/8" />
                </TitleBar>
                <span className="mx-2 mt-1.5 block h-3 rounded-full bg-white/8" />
                <PlayMark className="m-auto" />
                <span className="p-2">
                    <Progress className="w-1/3" />
                </span>
            </span>
        </PlaybackPreviewFrame>
    )
}

export function ExternalLinkPreview() {
    // The dashed line is taken out of the flow and crosses the whole gap between the two windows.
    // The circle comes after it and is positioned as well, so it is painted over the line and
    // seems to sit on it.
    return (
        <PlaybackPreviewFrame className="flex items-center">
            <span className={cn(WINDOW, "h-20 grow")}>
                <TitleBar />
                <span className="space-y-1.5 p-2">
                    <span className="block h-1 w-4/5 rounded-full bg-white/12" />
                    <span className="block h-1 w-3/5 rounded-full bg-white/8" />
                </span>
            </span>
            <span className="relative grid w-16 place-items-center">
                <span className="absolute inset-x-0 border-white/20 border-t border-dashed" />
                <span className="relative grid size-7 place-items-center rounded-full border bg-gray-900">
                    <Link className="size-3 text-brand" />
                </span>
            </span>
            <span className={cn(WINDOW, "h-20 grow")}>
                <TitleBar />
                <PlayMark className="m-auto" />
            </span>
        </PlaybackPreviewFrame>
    )
}
