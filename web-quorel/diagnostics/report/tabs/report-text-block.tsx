import { cn } from "@/ui/foundation/class-names"

/** A text as it was written, as long as it may be. */
export function ReportTextBlock({ className, children }: { className?: string; children: string }) {
    return (
        <pre
            className={cn(
                "wrap-anywhere max-h-50 select-text overflow-auto whitespace-pre-wrap rounded-lg border bg-paper p-3 font-mono text-xs",
                className,
            )}
        >
            {children}
        </pre>
    )
}
