/*
 * Shows a status pill in the middle of the window, on a layer that ignores the pointer.
 */
import { LoaderCircle } from "lucide-react"

/** Appears during transitions between steps, but only after a short delay. */
export function TourLoadingIndicator() {
    // `fill-mode-backwards` keeps the pill transparent during its 200 ms delay, so a shorter
    // transition shows nothing.
    return (
        <div className="pointer-events-none fixed inset-0 z-top grid place-items-center">
            <p
                role="status"
                className="surface-float fade-in-0 fill-mode-backwards flex animate-in items-center gap-2.5 rounded-full py-2.5 pr-5 pl-4 font-medium text-sm delay-200 duration-200"
            >
                <LoaderCircle className="size-4 animate-spin text-brand" />
                Loading…
            </p>
        </div>
    )
}
