import { useState } from "react"
import type { ReportScreenshot } from "@/core/records/issue-report"
import { readTime } from "../report-event"
import { formatReportTime } from "./report-time"

type Entry = { [Member in keyof ReportScreenshot]?: ReportScreenshot[Member] | null }

export function ReportScreenshotsTab({ screenshots }: { screenshots: Entry[] }) {
    const [selectedIndex, setSelectedIndex] = useState<number>()
    const selected = selectedIndex === undefined ? undefined : screenshots[selectedIndex]
    if (screenshots.length === 0) {
        return <p className="py-8 text-center text-muted text-sm">No screenshots in this report</p>
    }
    return (
        <div className="space-y-4 pt-2">
            <h2 className="font-semibold text-lg">Screenshots ({screenshots.length})</h2>
            <div className="grid gap-3 sm:grid-cols-2 lg:grid-cols-3">
                {screenshots.map(({ data, caption, timestamp, pageUrl }, index) => (
                    <button
                        // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes
                        key={index}
                        type="button"
                        aria-pressed={index === selectedIndex}
                        onClick={() => setSelectedIndex(index === selectedIndex ? undefined : index)}
                        className="cursor-pointer overflow-hidden rounded-xl border text-left text-sm focus-ring hover:bg-subtle aria-pressed:ring-2 aria-pressed:ring-brand"
                    >
                        <img src={data || undefined} alt="" className="h-40 w-full object-cover" />
                        <span className="block space-y-1 p-3">
                            <span className="block font-semibold">{caption || `Screenshot ${index + 1}`}</span>
                            <span className="block text-muted text-xs tabular-nums">
                                {formatReportTime(readTime(timestamp))}
                            </span>
                            <span className="block truncate text-muted text-xs">{pageUrl}</span>
                        </span>
                    </button>
                ))}
            </div>
            {selected && (
                <figure className="space-y-2 text-center">
                    <img src={selected.data || undefined} alt="" className="mx-auto max-h-[60dvh] rounded-xl" />
                    {selected.caption && (
                        <figcaption className="text-muted-highlight text-sm">"{selected.caption}"</figcaption>
                    )}
                </figure>
            )}
        </div>
    )
}
