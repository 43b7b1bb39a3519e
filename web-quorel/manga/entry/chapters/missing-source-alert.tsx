import { Alert } from "@/ui/feedback/alert"

/** Explains that there's no source, or that the saved one isn't installed. */
export function MissingSourceAlert({ provider }: { provider: string | null }) {
    if (!provider) {
        return (
            <Alert
                intent="warning"
                title="No manga source available"
                description="Install or select a manga source to load chapters."
            />
        )
    }
    return (
        <Alert
            intent="warning"
            title="Saved source unavailable"
            description={`The saved source “${provider}” is not currently installed. Install it again or choose another source to continue.`}
        />
    )
}
