interface TransferCountsProps {
    items: { status?: string | null }[]
}

/** Shows how many torrents are downloading or paused, and how many are seeding. */
export function TransferCounts({ items }: TransferCountsProps) {
    const count = (...statuses: string[]) => items.filter(({ status }) => statuses.includes(status ?? "")).length
    return (
        <div className="flex gap-5 text-muted-highlight text-sm tabular-nums">
            <p>
                Downloading: <span className="font-semibold text-foreground">{count("downloading", "paused")}</span>
            </p>
            <p>
                Seeding: <span className="font-semibold text-foreground">{count("seeding")}</span>
            </p>
        </div>
    )
}
