import { Button } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"

interface UpdateProgressButtonProps {
    chapterNumber: number
    totalChapters: number | null | undefined
    isBarHidden: boolean
    loading: boolean
    onClick: () => void
}

export function UpdateProgressButton({
    chapterNumber,
    totalChapters,
    isBarHidden,
    loading,
    onClick,
}: UpdateProgressButtonProps) {
    return (
        <Button
            rounded
            loading={loading}
            disabled={loading}
            onClick={onClick}
            className={cn(
                "fade-in absolute left-4 z-20 animate-in tabular-nums shadow-lg duration-500",
                isBarHidden ? "bottom-4" : "bottom-16",
            )}
        >
            Update progress ({chapterNumber} / {totalChapters || "-"})
        </Button>
    )
}
