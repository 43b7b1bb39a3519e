import type { Extension } from "@/core/records/extension"
import { cn } from "@/ui/foundation/class-names"
import { TovImage } from "@/ui/media/tov-image"

export function ExtensionIcon({ extension, className }: { extension?: Extension | null; className?: string }) {
    const { icon, name } = extension ?? {}
    return (
        <div
            className={cn(
                "relative flex size-12 shrink-0 items-center justify-center overflow-hidden rounded-lg bg-subtle font-bold text-xl",
                className,
            )}
        >
            {icon ? (
                <TovImage src={icon} isExternal crossOrigin="anonymous" fill className="object-cover" />
            ) : (
                name?.charAt(0).toUpperCase() || "?"
            )}
        </div>
    )
}
