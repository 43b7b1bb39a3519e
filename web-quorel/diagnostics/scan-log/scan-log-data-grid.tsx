import { Fragment } from "react"

const LEFT_OUT = ["level", "context"]

interface ScanLogDataGridProps {
    data: object
    /** Names of members to omit, because they are shown elsewhere. */
    without?: string[]
    /** If true, each list or object is shown on one line. */
    isCompact?: boolean
}

export function ScanLogDataGrid({ data, without = [], isCompact = false }: ScanLogDataGridProps) {
    const members = Object.entries(data).filter(([name]) => !LEFT_OUT.includes(name) && !without.includes(name))
    return (
        <dl className="grid select-text grid-cols-[auto_1fr] gap-x-4 gap-y-1 text-xs">
            {members.map(([name, value]) => (
                <Fragment key={name}>
                    <dt className="text-muted">{name}</dt>
                    <dd className="wrap-anywhere whitespace-pre-wrap font-mono">
                        {typeof value === "object" && value !== null
                            ? JSON.stringify(value, null, isCompact ? 0 : 1)
                            : String(value)}
                    </dd>
                </Fragment>
            ))}
        </dl>
    )
}
