import { Info, type LucideIcon, TriangleAlert } from "lucide-react"
import type { Announcement } from "@/core/records/announcement"

interface SeverityLook {
    icon: LucideIcon
    iconClass: string
    toast: "info" | "warning" | "error"
    alert: "info-basic" | "warning-basic" | "alert-basic"
    banner: string
}

const INFO: SeverityLook = {
    icon: Info,
    iconClass: "text-blue-400",
    toast: "info",
    alert: "info-basic",
    banner: "from-blue-900 to-blue-950",
}

const WARNING: SeverityLook = {
    icon: TriangleAlert,
    iconClass: "text-amber-400",
    toast: "warning",
    alert: "warning-basic",
    banner: "from-amber-900 to-amber-950",
}

const ERROR: SeverityLook = {
    icon: TriangleAlert,
    iconClass: "text-red-400",
    toast: "error",
    alert: "alert-basic",
    banner: "from-red-900 to-red-950",
}

export function getSeverityLook({ severity }: Announcement): SeverityLook {
    if (severity === "warning") return WARNING
    if (severity === "error" || severity === "critical") return ERROR
    return INFO
}
