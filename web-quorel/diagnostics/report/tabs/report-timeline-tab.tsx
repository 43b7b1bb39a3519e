import { Search } from "lucide-react"
import { useMemo, useState } from "react"
import { Checkbox } from "@/ui/fields/checkbox"
import { TextInput } from "@/ui/fields/text-input"
import { createItemSearch } from "../../viewer/item-search"
import { ALL_REPORT_EVENT_KINDS, REPORT_EVENT_KINDS, type ReportTimelineEvent } from "../report-event"
import { ReportEventList } from "./report-event-list"
import type { ReportListProps } from "./report-list"

type ReportTimelineTabProps = ReportListProps & { timeline: ReportTimelineEvent[] }

export function ReportTimelineTab({ timeline, search, onSearchChange }: ReportTimelineTabProps) {
    const [onlyErrors, setOnlyErrors] = useState(false)
    const [kinds, setKinds] = useState(ALL_REPORT_EVENT_KINDS)
    const [find] = useState(() => createItemSearch(getTexts))
    const issues = useMemo(() => timeline.filter(({ level }) => level === "error" || level === "warn"), [timeline])
    const chosen = useMemo(
        () => (onlyErrors ? issues : timeline).filter(({ type }) => kinds.includes(type)),
        [timeline, issues, onlyErrors, kinds],
    )
    const found = useMemo(() => find(chosen, search), [find, chosen, search])
    return (
        <div className="grid gap-4 pt-2 lg:grid-cols-[16rem_1fr]">
            <div className="space-y-3">
                <TextInput
                    aria-label="Search events..."
                    placeholder="Search events..."
                    leftIcon={<Search />}
                    value={search}
                    onValueChange={onSearchChange}
                />
                <CountedCheckbox
                    label="Errors only"
                    count={issues.length}
                    isTicked={onlyErrors}
                    onChange={setOnlyErrors}
                />
                <div className="grid grid-cols-2 gap-x-6 gap-y-3 lg:grid-cols-1">
                    {REPORT_EVENT_KINDS.map(({ kind, label }) => (
                        <CountedCheckbox
                            key={kind}
                            label={label}
                            count={timeline.filter(({ type }) => type === kind).length}
                            isTicked={kinds.includes(kind)}
                            onChange={(isTicked) =>
                                setKinds(isTicked ? [...kinds, kind] : kinds.filter((other) => other !== kind))
                            }
                        />
                    ))}
                </div>
            </div>
            <section className="min-w-0 space-y-2">
                <h2 className="font-semibold text-lg">
                    Events{" "}
                    <span className="font-normal text-muted text-sm tabular-nums">{found.length} filtered events</span>
                </h2>
                <ReportEventList events={found} className="h-[calc(100dvh-200px)]" />
            </section>
        </div>
    )
}

interface CountedCheckboxProps {
    label: string
    count: number
    isTicked: boolean
    onChange: (isTicked: boolean) => void
}

function CountedCheckbox({ label, count, isTicked, onChange }: CountedCheckboxProps) {
    return (
        <div className="flex items-center justify-between gap-2">
            <Checkbox label={label} value={isTicked} onValueChange={(value) => onChange(value === true)} />
            <span className="text-muted text-sm tabular-nums">{count}</span>
        </div>
    )
}

function getTexts({ summary, pageUrl, raw }: ReportTimelineEvent): string[] {
    return [summary, pageUrl ?? "", JSON.stringify(raw)]
}
