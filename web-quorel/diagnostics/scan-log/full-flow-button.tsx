import { Button } from "@/ui/feedback/button"

export type SelectFile = (filename: string) => void

/** Leads from a row to all that the log says about its file. */
export function FullFlowButton({ filename, onSelectFile }: { filename: string; onSelectFile?: SelectFile }) {
    return (
        onSelectFile && (
            <Button intent="primary-subtle" size="xs" onClick={() => onSelectFile(filename)}>
                View full flow
            </Button>
        )
    )
}
