import { cva, type VariantProps } from "class-variance-authority"
import { CircleAlert, CircleCheck, Info, type LucideIcon, TriangleAlert, X } from "lucide-react"
import type { ComponentProps, ReactNode } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

export const ALERT_STYLES = defineStyles({
    root: cva(
        "UI-Alert__root flex justify-between gap-4 rounded-lg border px-4 py-3 text-sm text-gray-100 transition-colors duration-200",
        {
            variants: {
                intent: {
                    info: "bg-blue-950",
                    success: "bg-green-950",
                    warning: "bg-orange-950",
                    alert: "bg-red-950",
                    "info-basic": "bg-subtle",
                    "success-basic": "bg-subtle",
                    "warning-basic": "bg-subtle",
                    "alert-basic": "bg-subtle",
                },
            },
            defaultVariants: { intent: "info-basic" },
        },
    ),
    detailsContainer: cva("UI-Alert__detailsContainer flex w-full min-w-0 items-start gap-3"),
    icon: cva("UI-Alert__icon shrink-0 self-start text-xl", {
        variants: {
            intent: {
                info: "text-blue-400",
                success: "text-green-400",
                warning: "text-orange-400",
                alert: "text-red-400",
                "info-basic": "text-blue-400",
                "success-basic": "text-green-400",
                "warning-basic": "text-orange-400",
                "alert-basic": "text-red-400",
            },
        },
        defaultVariants: { intent: "info-basic" },
    }),
    textContainer: cva("UI-Alert__textContainer flex min-w-0 flex-col gap-0.5"),
    title: cva("UI-Alert__title font-semibold text-foreground"),
    description: cva("UI-Alert__description text-xs md:text-sm"),
    closeButton: cva(
        "UI-Alert__closeButton flex size-5 shrink-0 cursor-pointer items-center justify-center self-start rounded-xs text-base opacity-50 transition-opacity focus-ring hover:opacity-100 active:opacity-100",
    ),
})

type AlertIntent = NonNullable<VariantProps<typeof ALERT_STYLES.root>["intent"]>

const ICONS: Record<AlertIntent, LucideIcon> = {
    info: Info,
    success: CircleCheck,
    warning: TriangleAlert,
    alert: CircleAlert,
    "info-basic": Info,
    "success-basic": CircleCheck,
    "warning-basic": TriangleAlert,
    "alert-basic": CircleAlert,
}

export type AlertProps = Omit<ComponentProps<"div">, "title"> & {
    intent?: AlertIntent
    title?: ReactNode
    /** Takes precedence over `children`. */
    description?: ReactNode
    /** Replaces the default icon, including its container. */
    icon?: ReactNode
    /** Called by the close button, which is only shown if this is set. The caller must remove the alert. */
    onClose?: () => void
    iconClass?: string
    detailsContainerClass?: string
    textContainerClass?: string
    titleClass?: string
    descriptionClass?: string
    closeButtonClass?: string
}

export function Alert({
    intent = "info-basic",
    title,
    description,
    icon,
    onClose,
    iconClass,
    detailsContainerClass,
    textContainerClass,
    titleClass,
    descriptionClass,
    closeButtonClass,
    className,
    children,
    ...rest
}: AlertProps) {
    // Undefined for an unknown intent, which plugins can pass.
    const Icon: LucideIcon | undefined = ICONS[intent]
    const details = description || children
    return (
        <div {...rest} className={cn(ALERT_STYLES.root({ intent }), className)}>
            <div className={cn(ALERT_STYLES.detailsContainer(), detailsContainerClass)}>
                {icon || (
                    <div className={cn(ALERT_STYLES.icon({ intent }), iconClass)}>
                        {Icon && <Icon aria-hidden="true" />}
                    </div>
                )}
                <div className={cn(ALERT_STYLES.textContainer(), textContainerClass)}>
                    {title && <span className={cn(ALERT_STYLES.title(), titleClass)}>{title}</span>}
                    {details && <div className={cn(ALERT_STYLES.description(), descriptionClass)}>{details}</div>}
                </div>
            </div>
            {onClose && (
                <button
                    type="button"
                    aria-label="Close"
                    className={cn(ALERT_STYLES.closeButton(), closeButtonClass)}
                    onClick={() => onClose()}
                >
                    <X aria-hidden="true" />
                </button>
            )}
        </div>
    )
}
