import { cn } from "@/ui/foundation/class-names"

const COLORS: { [status: string]: string } = {
    seeding: "text-blue-300",
    completed: "text-green-300",
    error: "text-red-300",
}

export function TransferStatus({ status }: { status: string }) {
    return (
        <>
            {" "}
            <span className="whitespace-nowrap">
                -{" "}
                <strong className={cn("font-semibold text-foreground", COLORS[status])}>
                    {status.charAt(0).toUpperCase() + status.slice(1)}
                </strong>
            </span>
        </>
    )
}
