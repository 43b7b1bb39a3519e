import { cn } from "@/ui/foundation/class-names"

/** Shows a long text with its line breaks in a scrollable box. */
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
