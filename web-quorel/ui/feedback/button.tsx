import { cva, type VariantProps } from "class-variance-authority"
import { X } from "lucide-react"
import { type ComponentProps, type CSSProperties, type ReactNode, useLayoutEffect, useMemo, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"
import { joinRefs } from "@/ui/foundation/join-refs"
import { keepFocusUntilNextAction } from "@/ui/foundation/keep-focus"
import { defineStyles } from "@/ui/foundation/part-styles"

const SOLID = "shadow-[inset_0_1px_0_rgb(255_255_255/0.1)] hover:lift active:sink"
const OUTLINE = "border bg-transparent"
const LINK = "bg-transparent underline-offset-4 hover:underline"

export const BUTTON_STYLES = defineStyles({
    root: cva(
        "UI-Button_root inline-flex shrink-0 cursor-pointer select-none items-center justify-center whitespace-nowrap font-semibold text-white focus-ring disabled:pointer-events-none disabled:opacity-50",
        {
            variants: {
                size: {
                    xs: "h-6 rounded-sm px-2 text-xs",
                    sm: "h-8 rounded-md px-3 text-xs",
                    md: "h-9 rounded-lg px-4 text-sm",
                    lg: "h-10 rounded-lg px-5 text-sm",
                    xl: "h-12 rounded-xl px-6 text-base",
                },
                intent: {
                    primary: [SOLID, "bg-brand-500"],
                    "primary-outline": [
                        OUTLINE,
                        "border-brand-400/50 text-brand-200 hover:bg-brand-500/12 active:bg-brand-500/20",
                    ],
                    "primary-subtle": "bg-brand-500/16 text-brand-200 hover:bg-brand-500/26 active:bg-brand-500/32",
                    "primary-link": [LINK, "text-brand"],
                    "primary-basic": "text-brand-200 hover:bg-brand-500/14 active:bg-brand-500/22",

                    warning: [SOLID, "bg-orange-600"],
                    "warning-outline": [
                        OUTLINE,
                        "border-orange-500/50 text-orange-300 hover:bg-orange-500/12 active:bg-orange-500/20",
                    ],
                    "warning-subtle": "bg-orange-500/14 text-orange-300 hover:bg-orange-500/22 active:bg-orange-500/28",
                    "warning-link": [LINK, "text-orange-300"],
                    "warning-basic": "text-orange-300 hover:bg-orange-500/12 active:bg-orange-500/20",

                    success: [SOLID, "bg-green-600"],
                    "success-outline": [
                        OUTLINE,
                        "border-green-500/50 text-green-300 hover:bg-green-500/12 active:bg-green-500/20",
                    ],
                    "success-subtle": "bg-green-500/14 text-green-300 hover:bg-green-500/22 active:bg-green-500/28",
                    "success-link": [LINK, "text-green-300"],
                    "success-basic": "text-green-300 hover:bg-green-500/12 active:bg-green-500/20",

                    alert: [SOLID, "bg-red-600"],
                    "alert-outline": [
                        OUTLINE,
                        "border-red-500/50 text-red-300 hover:bg-red-500/12 active:bg-red-500/20",
                    ],
                    "alert-subtle": "bg-red-500/14 text-red-300 hover:bg-red-500/22 active:bg-red-500/28",
                    "alert-link": [LINK, "text-red-300"],
                    "alert-basic": "text-red-300 hover:bg-red-500/12 active:bg-red-500/20",

                    gray: [SOLID, "bg-gray-700"],
                    "gray-outline": [
                        OUTLINE,
                        "border-border-strong text-gray-50 hover:bg-subtle active:bg-subtle-highlight",
                    ],
                    "gray-subtle": "bg-subtle text-gray-50 hover:bg-white/10 active:bg-white/14",
                    "gray-link": [LINK, "text-gray-200"],
                    "gray-basic": "text-gray-200 hover:bg-subtle hover:text-foreground active:bg-subtle-highlight",

                    white: [SOLID, "bg-foreground text-gray-950"],
                    "white-outline": [OUTLINE, "border-white/50 text-white hover:bg-white/8 active:bg-white/14"],
                    "white-subtle": "bg-white/12 text-white hover:bg-white/18 active:bg-white/22",
                    "white-link": [LINK, "text-white"],
                    "white-basic": "text-white hover:bg-white/8 active:bg-white/14",
                },
                rounded: { true: "rounded-full", false: "" },
                contentWidth: { true: "w-fit", false: "" },
            },
            defaultVariants: { size: "md", intent: "primary", rounded: false, contentWidth: false },
        },
    ),
    icon: cva("UI-Button__icon inline-flex shrink-0 self-center text-base"),
})

export const ICON_BUTTON_STYLES = defineStyles({
    root: cva("UI-IconButton_root flex-none p-0", {
        variants: {
            size: {
                xs: "size-6 rounded-sm text-lg",
                sm: "size-8 rounded-md text-lg",
                md: "size-9 rounded-lg text-xl",
                lg: "size-10 rounded-lg text-2xl",
                xl: "size-12 rounded-xl text-3xl",
            },
            rounded: { true: "rounded-full", false: "" },
        },
        defaultVariants: { size: "md", rounded: false },
    }),
})

export type ButtonProps = ComponentProps<"button"> &
    VariantProps<typeof BUTTON_STYLES.root> & {
        leftIcon?: ReactNode
        rightIcon?: ReactNode
        iconSpacing?: CSSProperties["marginInlineEnd"]
        iconClass?: string
        loading?: boolean
        /** Whether to hide the text below the `md` breakpoint and show only the icons. */
        hideTextOnSmallScreen?: boolean
    }

export function Button({
    intent,
    size,
    rounded,
    contentWidth,
    leftIcon,
    rightIcon,
    iconSpacing = "0.5rem",
    iconClass,
    loading = false,
    disabled = false,
    hideTextOnSmallScreen = false,
    className,
    ref,
    children,
    ...rest
}: ButtonProps) {
    const iconGap = hideTextOnSmallScreen ? 0 : iconSpacing
    const button = useRef<HTMLButtonElement>(null)
    const isDisabled = disabled || loading
    // Restore the focus afterwards, because many buttons are disabled while their action runs.
    useLayoutEffect(() => {
        if (isDisabled && button.current) return keepFocusUntilNextAction(button.current)
    }, [isDisabled])
    return (
        <button
            ref={useMemo(() => joinRefs(ref, button), [ref])}
            type="button"
            disabled={isDisabled}
            aria-disabled={disabled}
            {...rest}
            className={cn(
                BUTTON_STYLES.root({ size, intent, rounded, contentWidth }),
                motionClasses(className),
                className,
            )}
        >
            {loading ? (
                <>
                    <ButtonSpinner style={{ marginInlineEnd: iconGap }} />
                    {children}
                </>
            ) : (
                <>
                    {leftIcon && (
                        <span className={cn(BUTTON_STYLES.icon(), iconClass)} style={{ marginInlineEnd: iconGap }}>
                            {leftIcon}
                        </span>
                    )}
                    <span
                        className={
                            hideTextOnSmallScreen
                                ? cn("hidden md:inline-block", leftIcon && "md:ps-2", rightIcon && "md:pe-2")
                                : undefined
                        }
                    >
                        {children}
                    </span>
                    {rightIcon && (
                        <span className={cn(BUTTON_STYLES.icon(), iconClass)} style={{ marginInlineStart: iconGap }}>
                            {rightIcon}
                        </span>
                    )}
                </>
            )}
        </button>
    )
}

/** Returns the classes that scale the button on hover and press, unless the caller animates the button itself. */
function motionClasses(className = "") {
    if (className.includes("animate-")) return undefined
    return [
        "transition-all duration-150 ease-quick",
        className.includes("UI-IconButton_root")
            ? "motion-safe:hover:scale-104 motion-safe:active:scale-96"
            : "motion-safe:hover:scale-101 motion-safe:active:scale-98",
    ]
}

const SPINNER_DOTS = [0, 1, 2, 3, 4, 5, 6, 7]

function ButtonSpinner({ style }: { style: CSSProperties }) {
    return (
        <svg
            className="shrink-0 animate-spin"
            style={style}
            width={15}
            height={15}
            viewBox="0 0 16 16"
            fill="currentColor"
            aria-hidden="true"
        >
            {SPINNER_DOTS.map((dot) => (
                <circle key={dot} cx={8} cy={2} r={1.6} opacity={(dot + 1) / 8} transform={`rotate(${dot * 45} 8 8)`} />
            ))}
        </svg>
    )
}

export type IconButtonProps = ButtonProps & { icon?: ReactNode }

export function IconButton({ icon, size, rounded, loading, className, ...rest }: IconButtonProps) {
    return (
        <Button
            iconSpacing="0"
            {...rest}
            rounded={rounded}
            loading={loading}
            className={cn(ICON_BUTTON_STYLES.root({ size, rounded }), className)}
        >
            {!loading && icon}
        </Button>
    )
}

export type CloseButtonProps = Omit<IconButtonProps, "icon">

export function CloseButton(props: CloseButtonProps) {
    return <IconButton aria-label="Close" intent="gray-basic" size="sm" rounded {...props} icon={<X />} />
}
