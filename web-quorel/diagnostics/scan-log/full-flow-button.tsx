import { Button } from "@/ui/feedback/button"

export type SelectFile = (filename: string) => void

/** Opens everything that the log contains about the file of a row. */
export function FullFlowButton({ filename, onSelectFile }: { filename: string; onSelectFile?: SelectFile }) {
    return (
        onSelectFile && (
            <Button intent="primary-subtle" size="xs" onClick={() => onSelectFile(filename)}>
                View full flow
            </Button>
        )
    )
}
