import { cn } from "@/ui/foundation/class-names"

export interface TorrentDetailsItemProps {
    label: string
    value: string
    /** If true, the item spans two columns. */
    wide?: boolean
    /** If true, the value is shown as given. Otherwise its words are capitalized. */
    disableCapitalize?: boolean
}

export function TorrentDetailsItem({ label, value, wide, disableCapitalize }: TorrentDetailsItemProps) {
    return (
        <div className={cn("space-y-0.5", wide && "col-span-2")}>
            <dt className="text-muted text-xs">{label}</dt>
            <dd className={cn("wrap-anywhere text-sm tabular-nums", !disableCapitalize && "capitalize")}>{value}</dd>
        </div>
    )
}
