import { cva, type VariantProps } from "class-variance-authority"
import { X } from "lucide-react"
import type { ComponentProps, CSSProperties, ReactNode } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

const SOLID = "border-transparent text-white"

export const BADGE_STYLES = defineStyles({
    root: cva(
        "UI-Badge__root group/badge inline-flex w-fit shrink-0 items-center justify-center gap-2 whitespace-nowrap border font-semibold tabular-nums",
        {
            variants: {
                size: {
                    sm: "h-[1.2rem] px-1.5 text-xs",
                    md: "h-6 px-2.5 text-xs",
                    lg: "h-7 px-3 text-sm",
                    xl: "h-8 px-3.5 text-base",
                },
                intent: {
                    gray: "border-gray-500/50 bg-white/6 text-gray-50",
                    primary: "border-indigo-400/50 bg-indigo-500/14 text-indigo-200",
                    success: "border-green-400/50 bg-green-500/12 text-green-200",
                    warning: "border-orange-400/50 bg-orange-500/12 text-orange-200",
                    alert: "border-red-400/50 bg-red-500/14 text-red-200",
                    blue: "border-blue-400/50 bg-blue-500/14 text-blue-200",
                    indigo: "border-indigo-400/50 bg-indigo-500/14 text-indigo-200",
                    info: "border-blue-400/50 bg-blue-500/14 text-blue-200",
                    white: "border-gray-500 bg-white/6 text-white",
                    basic: "border-transparent text-gray-400",
                    "primary-solid": [SOLID, "bg-indigo-600"],
                    "success-solid": [SOLID, "bg-green-600"],
                    "warning-solid": [SOLID, "bg-orange-600"],
                    "info-solid": [SOLID, "bg-blue-600"],
                    "alert-solid": [SOLID, "bg-red-600"],
                    "blue-solid": [SOLID, "bg-blue-600"],
                    "gray-solid": [SOLID, "bg-gray-700"],
                    "zinc-solid": [SOLID, "bg-zinc-700"],
                    "white-solid": "border-transparent bg-foreground text-gray-900",
                    unstyled: "text-gray-100",
                },
                tag: { true: "rounded border-none", false: "rounded-full" },
            },
            defaultVariants: { size: "md", intent: "gray", tag: false },
        },
    ),
    closeButton: cva(
        "UI-Badge__close-button -mr-1 inline-flex shrink-0 cursor-pointer rounded-full text-base transition-opacity focus-ring hover:opacity-60",
    ),
    icon: cva("UI-Badge__icon inline-flex shrink-0 self-center text-[1.15em]"),
})

export type BadgeProps = ComponentProps<"span"> &
    VariantProps<typeof BADGE_STYLES.root> & {
        leftIcon?: ReactNode
        rightIcon?: ReactNode
        iconSpacing?: CSSProperties["marginInlineEnd"]
        iconClass?: string
        isClosable?: boolean
        /** Called by the close button. The caller must remove the badge. */
        onClose?: () => void
        closeButtonClass?: string
    }

export function Badge({
    intent,
    size,
    tag,
    leftIcon,
    rightIcon,
    iconSpacing = "0",
    iconClass,
    isClosable = false,
    onClose,
    closeButtonClass,
    className,
    children,
    ...rest
}: BadgeProps) {
    return (
        <span {...rest} className={cn(BADGE_STYLES.root({ size, intent, tag }), className)}>
            {leftIcon && (
                <span className={cn(BADGE_STYLES.icon(), iconClass)} style={{ marginRight: iconSpacing }}>
                    {leftIcon}
                </span>
            )}
            {children}
            {rightIcon && (
                <span className={cn(BADGE_STYLES.icon(), iconClass)} style={{ marginLeft: iconSpacing }}>
                    {rightIcon}
                </span>
            )}
            {isClosable && (
                <button
                    type="button"
                    aria-label="Remove"
                    className={cn(BADGE_STYLES.closeButton(), closeButtonClass)}
                    onClick={() => onClose?.()}
                >
                    <X aria-hidden="true" />
                </button>
            )}
        </span>
    )
}
