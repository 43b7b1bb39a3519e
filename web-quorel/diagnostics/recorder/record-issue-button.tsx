import { useSetAtom } from "jotai"
import { Bug } from "lucide-react"
import { useFeatureFlags } from "@/core/api/feature-flags"
import { useRouter } from "@/core/navigation/router"
import { Button, type ButtonProps } from "@/ui/feedback/button"
import { issueRecorderOpenAtom } from "./issue-recorder-state"

/** A button that opens the home page with the issue recorder. */
export function RecordIssueButton({ intent }: Pick<ButtonProps, "intent">) {
    const { isFeatureDisabled, showFeatureWarning } = useFeatureFlags()
    const setRecorderOpen = useSetAtom(issueRecorderOpenAtom)
    const { push } = useRouter()

    function open(): void {
        if (isFeatureDisabled("UpdateSettings")) {
            showFeatureWarning()
            return
        }
        setRecorderOpen(true)
        push("/")
    }

    return (
        <Button intent={intent} size="sm" leftIcon={<Bug />} data-open-issue-recorder-button onClick={open}>
            Record an issue
        </Button>
    )
}
