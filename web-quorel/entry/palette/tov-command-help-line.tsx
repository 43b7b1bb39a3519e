interface TovCommandHelpLineProps {
    command: string
    description: string
    show: boolean
}

/** Explains how to use a command of the command palette. */
export function TovCommandHelpLine({ command, description, show }: TovCommandHelpLineProps) {
    if (!show) return null
    return (
        <p className="px-3 py-1 text-center text-muted text-sm tracking-wide">
            <span className="text-foreground">{command}</span> {description}
        </p>
    )
}
