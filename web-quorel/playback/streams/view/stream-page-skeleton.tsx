import { Skeleton } from "@/ui/feedback/skeleton"
import { PageWrapper } from "@/ui/layout/page-wrapper"

const RISING = { initial: { opacity: 0, y: 24 }, transition: { duration: 0.18 } }

export function StreamPageSkeleton() {
    return (
        <PageWrapper {...RISING} data-stream-page-skeleton>
            <div data-stream-page-skeleton-content className="space-y-10">
                <div className="flex h-8 items-center gap-8">
                    <Skeleton className="h-5 w-28 rounded-full" />
                    <Skeleton className="h-5 w-36 rounded-full" />
                </div>
                <div className="flex gap-4 overflow-hidden">
                    {["", "max-md:hidden", "max-2xl:hidden"].map((visibility) => (
                        <div key={visibility} className={`min-w-0 flex-1 space-y-3 ${visibility}`}>
                            <Skeleton className="aspect-2/1 h-auto rounded-xl" />
                            <Skeleton className="h-5 w-3/5" />
                        </div>
                    ))}
                </div>
                <div className="grid grid-cols-1 gap-4 lg:grid-cols-2 xl:grid-cols-3 3xl:grid-cols-4">
                    {[1, 2, 3, 4, 5].map((row) => (
                        <div key={row} className="flex gap-4">
                            <Skeleton className="h-24 w-36 shrink-0 rounded-lg sm:h-28 sm:w-42" />
                            <div className="flex-1 space-y-2 pt-1">
                                <Skeleton className="h-4 w-1/3" />
                                <Skeleton className="h-3 w-4/5 opacity-70" />
                                <Skeleton className="h-3 w-3/5 opacity-70" />
                            </div>
                        </div>
                    ))}
                </div>
            </div>
        </PageWrapper>
    )
}
