import { Save } from "lucide-react"

/** For tabs without a save button. */
export function SavedAutomaticallyNote({ children = "Settings are saved automatically" }: { children?: string }) {
    return (
        <p className="flex items-center gap-3 rounded-xl border border-dashed px-5 py-4 text-muted text-sm">
            <Save aria-hidden="true" className="size-4 shrink-0" />
            {children}
        </p>
    )
}
