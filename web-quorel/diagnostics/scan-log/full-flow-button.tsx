import { Button } from "@/ui/feedback/button"

export type SelectFile = (filename: string) => void

/** A button that shows how the scanner processed a file. */
export function FullFlowButton({ filename, onSelectFile }: { filename: string; onSelectFile?: SelectFile }) {
    return (
        onSelectFile && (
            <Button intent="primary-subtle" size="xs" onClick={() => onSelectFile(filename)}>
                View full flow
            </Button>
        )
    )
}
