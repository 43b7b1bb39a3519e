import { TovImage } from "@/ui/media/tov-image"
import { TovCommandRow } from "./tov-command-row"

/** A message that the palette shows instead of rows. */
export function TovCommandNotice({ title, text }: { title: string; text?: string }) {
    return (
        <div className="flex items-center justify-center gap-4 px-4 py-2">
            <div className="relative size-40 shrink-0">
                <TovImage src="/luffy-01.png" alt="" fill priority className="object-contain" />
            </div>
            <div className="space-y-1">
                <h3 className="font-semibold text-lg">{title}</h3>
                {text && <p className="text-muted text-sm">{text}</p>}
            </div>
        </div>
    )
}

export function TovCommandFailure({ title, onRetry }: { title: string; onRetry: () => void }) {
    return (
        <>
            <TovCommandNotice title={title} />
            {/* Use a row instead of a button, so that Enter runs it while the input keeps the focus. */}
            <TovCommandRow id="retry" hint="Enter" onSelect={onRetry}>
                Retry
            </TovCommandRow>
        </>
    )
}
