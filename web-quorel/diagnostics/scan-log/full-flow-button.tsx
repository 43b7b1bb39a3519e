import { Button } from "@/ui/feedback/button"

export type SelectFile = (filename: string) => void

/** Shows everything that the log contains about a file. */
export function FullFlowButton({ filename, onSelectFile }: { filename: string; onSelectFile?: SelectFile }) {
    return (
        onSelectFile && (
            <Button intent="primary-subtle" size="xs" onClick={() => onSelectFile(filename)}>
                View full flow
            </Button>
        )
    )
}
