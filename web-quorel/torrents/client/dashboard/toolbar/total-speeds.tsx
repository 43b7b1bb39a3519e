import { useMemo } from "react"
import { Tooltip } from "@/ui/overlays/tooltip"
import { useDashboard } from "../dashboard-context"
import { formatSpeed, parseSpeed } from "../transfer-speed"

export function TotalSpeeds() {
    const { torrents } = useDashboard()
    const totals = useMemo(() => {
        const add = (member: "downSpeed" | "upSpeed") =>
            formatSpeed(torrents.reduce((total, torrent) => total + parseSpeed(torrent[member]), 0))
        return { down: add("downSpeed"), up: add("upSpeed") }
    }, [torrents])
    return (
        <div className="ml-auto flex gap-4 whitespace-nowrap pl-4 text-muted-highlight text-sm tabular-nums max-xl:hidden">
            <Tooltip trigger={<span>DL: {totals.down}</span>}>Global download speed</Tooltip>
            <Tooltip trigger={<span>UL: {totals.up}</span>}>Global upload speed</Tooltip>
        </div>
    )
}
