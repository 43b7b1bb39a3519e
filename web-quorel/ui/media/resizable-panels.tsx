import { GripVertical } from "lucide-react"
import type { ComponentProps } from "react"
import { Panel, PanelGroup, PanelResizeHandle } from "react-resizable-panels"
import { cn } from "@/ui/foundation/class-names"

/** Panels that the user can resize. With an `autoSaveId`, their sizes are kept after a reload. */
export function ResizablePanelGroup({ className, ...rest }: ComponentProps<typeof PanelGroup>) {
    return (
        <PanelGroup
            {...rest}
            className={cn("flex size-full data-[panel-group-direction=vertical]:flex-col", className)}
        />
    )
}

export const ResizablePanel = Panel

export type ResizableHandleProps = ComponentProps<typeof PanelResizeHandle> & { withHandle?: boolean }

export function ResizableHandle({ withHandle = false, className, children, ...rest }: ResizableHandleProps) {
    return (
        <PanelResizeHandle
            {...rest}
            className={cn(
                "group relative flex w-px items-center justify-center bg-border transition-colors focus-ring data-[resize-handle-state=drag]:bg-border-strong data-[resize-handle-state=hover]:bg-border-strong",
                "after:absolute after:inset-y-0 after:left-1/2 after:w-1 after:-translate-x-1/2",
                "data-[panel-group-direction=vertical]:h-px data-[panel-group-direction=vertical]:w-full",
                "data-[panel-group-direction=vertical]:after:inset-x-0 data-[panel-group-direction=vertical]:after:top-1/2 data-[panel-group-direction=vertical]:after:h-1 data-[panel-group-direction=vertical]:after:w-full data-[panel-group-direction=vertical]:after:translate-x-0 data-[panel-group-direction=vertical]:after:-translate-y-1/2",
                className,
            )}
        >
            {withHandle && (
                <div className="z-10 flex h-4 w-3 shrink-0 items-center justify-center rounded-xs border bg-border text-2xs group-data-[panel-group-direction=vertical]:rotate-90">
                    <GripVertical />
                </div>
            )}
            {children}
        </PanelResizeHandle>
    )
}
