import { Info } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import { useFormContext, useFormState } from "@/ui/form/form"
import { cn } from "@/ui/foundation/class-names"

/** Toasts appear where the bar stands: while it can be used, they glide below it. */
const TOASTS_BELOW = `@media (width >= 64rem) {
    [data-sonner-toaster][data-y-position=top] { transform: translateY(4.5rem) }
}`

/** In sight wherever the page is scrolled to, while the form around it holds something unsaved. */
export function UnsavedChangesBar({ className }: { className?: string }) {
    const { reset } = useFormContext()
    const { isDirty, isLoading, isSubmitting, isValidating } = useFormState()
    if (!isDirty) return null
    return (
        <div
            role="status"
            className={cn(
                "fade-in slide-in-from-top-4 fixed top-[max(2rem,var(--title-bar-height))] right-4 z-50 hidden animate-in items-center gap-3 rounded-xl border border-blue-800 bg-blue-950 py-2 pr-2 pl-4 text-sm shadow-float duration-300 lg:flex",
                className,
            )}
        >
            {!isSubmitting && <style>{TOASTS_BELOW}</style>}
            <Info aria-hidden="true" className="size-5 text-blue-400" />
            You have unsaved changes.
            <div className="flex">
                <Button intent="white-link" size="sm" className="px-2" onClick={() => reset()}>
                    Reset
                </Button>
                <Button
                    type="submit"
                    intent="white-link"
                    size="sm"
                    className="px-2"
                    disabled={isLoading || isSubmitting || isValidating}
                >
                    Save
                </Button>
            </div>
        </div>
    )
}
