import { Skeleton } from "@/ui/feedback/skeleton"

export function InlineLayoutSkeleton() {
    return (
        <div className="space-y-4">
            <Skeleton className="h-10 w-full" />
            <div className="grid gap-4 2xl:grid-cols-[minmax(0,1fr)_450px]">
                <Skeleton className="aspect-video h-auto w-full" />
                <Skeleton className="hidden h-full 2xl:block" />
            </div>
        </div>
    )
}
