import type { ReactNode } from "react"

/** A group of fields, with its name on the border. */
export function CaptionedBox({ caption, children }: { caption: string; children: ReactNode }) {
    return (
        <fieldset className="min-w-0 space-y-5 rounded-xl border px-4 pt-2 pb-4 md:px-5 md:pb-5">
            <legend className="-ml-2 mb-0 px-2 font-semibold text-muted text-xs uppercase tracking-wider">
                {caption}
            </legend>
            {children}
        </fieldset>
    )
}
