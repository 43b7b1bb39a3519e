import { Copy } from "lucide-react"
import { useState } from "react"
import { copyLog, useGetLogContent } from "@/core/api/status"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { cn } from "@/ui/foundation/class-names"
import { VirtualList } from "@/ui/layout/virtual-list"
import { Modal } from "@/ui/overlays/modal"
import { getLogLineLook } from "./log-line"

/** The name of a log file. A click shows the file's content. */
export function LogFileViewer({ name }: { name: string }) {
    const [isOpen, setOpen] = useState(false)
    const { data: text, isLoading } = useGetLogContent(name, { enabled: isOpen })
    return (
        <Modal
            open={isOpen}
            onOpenChange={setOpen}
            title={name}
            contentClass="max-w-6xl"
            trigger={
                <button
                    type="button"
                    className="min-w-0 cursor-pointer truncate rounded-sm text-left text-sm transition-colors focus-ring hover:text-brand"
                >
                    {name}
                </button>
            }
        >
            <Button
                intent="gray-subtle"
                size="sm"
                leftIcon={<Copy />}
                disabled={!text}
                className="w-fit"
                onClick={() => void copyLog(text)}
            >
                Copy to clipboard
            </Button>
            {isLoading ? (
                <LoadingSpinner />
            ) : (
                <VirtualList
                    items={text?.split("\n") ?? []}
                    usualRowHeight={24}
                    tabIndex={0}
                    className="max-h-160 select-text rounded-lg font-mono text-xs"
                >
                    {(line, index) => (
                        <p className={cn("wrap-anywhere min-h-6 px-2 py-1", getLogLineLook(line, index))}>{line}</p>
                    )}
                </VirtualList>
            )}
        </Modal>
    )
}
