import { ChevronRight, Folder, FolderOpen } from "lucide-react"
import { type ReactNode, useState } from "react"
import { cn } from "@/ui/foundation/class-names"

interface FileTreeFolderProps {
    name: string
    isOpenAtFirst: boolean
    /** Shown in place of the folder's name. */
    choice?: ReactNode
    children: ReactNode
}

export function FileTreeFolder({ name, isOpenAtFirst, choice, children }: FileTreeFolderProps) {
    const [isOpen, setOpen] = useState(isOpenAtFirst)
    const FolderIcon = isOpen ? FolderOpen : Folder
    return (
        <>
            <div className="flex items-stretch">
                <button
                    type="button"
                    aria-expanded={isOpen}
                    aria-label={name}
                    onClick={() => setOpen(!isOpen)}
                    className={cn(
                        "flex min-w-0 cursor-pointer items-center gap-1.5 rounded-md px-1.5 py-1.5 text-left text-muted-highlight text-sm transition-colors focus-ring hover:bg-subtle hover:text-foreground",
                        !choice && "flex-1",
                    )}
                >
                    <ChevronRight
                        aria-hidden="true"
                        className={cn("size-4 shrink-0 motion-safe:transition-transform", isOpen && "rotate-90")}
                    />
                    <FolderIcon aria-hidden="true" className="size-4 shrink-0" />
                    {!choice && <span className="wrap-anywhere min-w-0 font-semibold">{name}</span>}
                </button>
                {choice}
            </div>
            {isOpen && <div className="ml-3.5 border-l pl-2">{children}</div>}
        </>
    )
}
