import { useState } from "react"
import { useGetCPUProfile, useGetGoRoutineProfile, useGetMemoryProfile } from "@/core/api/profile-downloads"
import { useForceGC, useGetMemoryStats } from "@/core/api/status"
import type { MemoryStats } from "@/core/records/memory-stats"
import { Button, type ButtonProps } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { NumberInput } from "@/ui/fields/number-input"
import { SettingsCard } from "../../settings-card"
import { formatBytes } from "./format-bytes"

export function ProfilingPanel() {
    return (
        <SettingsCard title="Profiling">
            <MemoryStatistics />
            <MemoryProfiles />
            <CpuProfile />
        </SettingsCard>
    )
}

function MemoryStatistics() {
    const { data: stats, isFetching, refetch } = useGetMemoryStats()
    const { mutate: collect, isPending } = useForceGC()
    const isFirstLoad = isFetching && !stats
    return (
        <section className="space-y-4">
            <Heading title="Memory Statistics">
                <SmallButton loading={isFirstLoad} onClick={() => void refetch()}>
                    Refresh
                </SmallButton>
                <SmallButton loading={isPending} onClick={() => collect()}>
                    Force GC
                </SmallButton>
            </Heading>
            {stats ? (
                <Figures stats={stats} />
            ) : isFirstLoad ? (
                <LoadingSpinner />
            ) : (
                <p className="text-muted text-sm">Click "Refresh" to load memory statistics</p>
            )}
        </section>
    )
}

function Figures({ stats }: { stats: MemoryStats }) {
    const figures = [
        ["Heap Allocated", formatBytes(stats.heapAlloc ?? 0)],
        ["Heap In Use", formatBytes(stats.heapInuse ?? 0)],
        ["Heap System", formatBytes(stats.heapSys ?? 0)],
        ["Total Allocated", formatBytes(stats.totalAlloc ?? 0)],
        ["Goroutines", stats.numGoroutine],
        ["GC Cycles", stats.numGC],
    ]
    return (
        <dl className="grid grid-cols-2 gap-2 md:grid-cols-3">
            {figures.map(([name, value]) => (
                <div key={name} className="rounded-lg bg-subtle px-4 py-3">
                    <dt className="text-muted text-xs">{name}</dt>
                    <dd className="font-semibold text-lg tabular-nums">{value}</dd>
                </div>
            ))}
        </dl>
    )
}

function MemoryProfiles() {
    const heap = useGetMemoryProfile()
    const allocations = useGetMemoryProfile()
    const goroutines = useGetGoRoutineProfile()
    return (
        <Heading title="Memory">
            <SmallButton loading={heap.isPending} onClick={() => heap.mutate({ profileType: "heap" })}>
                Heap Profile
            </SmallButton>
            <SmallButton loading={allocations.isPending} onClick={() => allocations.mutate({ profileType: "allocs" })}>
                Allocations Profile
            </SmallButton>
            <SmallButton loading={goroutines.isPending} onClick={() => goroutines.mutate()}>
                Goroutine Profile
            </SmallButton>
        </Heading>
    )
}

const USUAL_DURATION = 30

function CpuProfile() {
    const [duration, setDuration] = useState(USUAL_DURATION)
    const { mutate: download, isPending } = useGetCPUProfile()
    return (
        <section className="space-y-3">
            <h4 className="font-semibold text-sm">CPU</h4>
            <div className="flex flex-wrap items-end gap-2">
                <NumberInput
                    label="Duration (seconds)"
                    size="sm"
                    min={1}
                    max={300}
                    formatOptions={{ maximumFractionDigits: 0 }}
                    value={duration}
                    onValueChange={(seconds) => setDuration(seconds || USUAL_DURATION)}
                    fieldClass="max-w-48"
                />
                <SmallButton loading={isPending} onClick={() => download({ duration })}>
                    Download CPU Profile
                </SmallButton>
            </div>
            <p className="text-muted text-sm">CPU profiling will run for the specified duration (1-300 seconds)</p>
        </section>
    )
}

function Heading({ title, children }: { title: string; children: ButtonProps["children"] }) {
    return (
        <div className="flex flex-wrap items-center gap-2">
            <h4 className="grow font-semibold text-sm">{title}</h4>
            {children}
        </div>
    )
}

function SmallButton(props: ButtonProps) {
    return <Button intent="gray-subtle" size="sm" {...props} />
}
