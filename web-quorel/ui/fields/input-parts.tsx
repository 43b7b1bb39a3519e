import { cva } from "class-variance-authority"
import type { ComponentProps, ReactNode } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

/** Styles for controls that look like a text box, including buttons. */
export const INPUT_STYLES = defineStyles({
    root: cva(
        "UI-Input__root flex w-full min-w-0 items-center rounded-lg border px-3 text-foreground outline-none transition-colors duration-150 placeholder:text-muted hover:border-border-strong focus:border-white/30",
        {
            variants: {
                size: {
                    sm: "h-8 rounded-md text-sm",
                    md: "h-10 text-sm",
                    lg: "h-12 text-[0.9375rem]",
                },
                intent: {
                    basic: "bg-paper-lighter bg-(image:--sheen) hover:bg-paper focus:bg-subtle",
                    filled: "border-transparent bg-gray-700 hover:border-transparent hover:bg-gray-600 focus:bg-gray-800 focus:inset-ring focus:inset-ring-white/10",
                    unstyled: "rounded-none border-0 bg-transparent p-0 text-base",
                },
                isDisabled: { true: "pointer-events-none cursor-not-allowed bg-subtle opacity-50", false: "" },
                isReadonly: { true: "pointer-events-none cursor-not-allowed", false: "" },
                hasLeftAddon: { true: "rounded-l-none border-l-transparent hover:border-l-transparent", false: "" },
                hasRightAddon: { true: "rounded-r-none border-r-transparent hover:border-r-transparent", false: "" },
                // Must follow the addon variants, so that an error outlines all sides.
                hasError: { true: "border-red-400 hover:border-red-400 focus:border-red-300", false: "" },
                hasLeftIcon: { true: "", false: "" },
                hasRightIcon: { true: "", false: "" },
            },
            compoundVariants: [
                { hasLeftIcon: true, hasLeftAddon: false, size: ["sm", "md"], class: "pl-10" },
                { hasLeftIcon: true, hasLeftAddon: false, size: "lg", class: "pl-12" },
                { hasRightIcon: true, hasRightAddon: false, size: ["sm", "md"], class: "pr-10" },
                { hasRightIcon: true, hasRightAddon: false, size: "lg", class: "pr-12" },
            ],
            defaultVariants: {
                size: "md",
                intent: "basic",
                hasError: false,
                isDisabled: false,
                isReadonly: false,
                hasLeftAddon: false,
                hasRightAddon: false,
                hasLeftIcon: false,
                hasRightIcon: false,
            },
        },
    ),
})

const ADDON_STYLES = defineStyles({
    addon: cva(
        "UI-Input__addons--addon inline-flex shrink-0 items-center border bg-paper-lighter bg-(image:--sheen) px-3 text-muted-highlight group-data-[disabled=true]/input:bg-subtle group-data-[disabled=true]/input:opacity-50",
        {
            variants: {
                size: { sm: "text-[0.8125rem]", md: "text-sm", lg: "text-base" },
                side: { left: "border-r-0", right: "border-l-0" },
                hasIcon: { true: "", false: "" },
            },
            compoundVariants: [
                { side: "left", size: "sm", class: "rounded-l-md" },
                { side: "left", size: ["md", "lg"], class: "rounded-l-lg" },
                { side: "right", size: "sm", class: "rounded-r-md" },
                { side: "right", size: ["md", "lg"], class: "rounded-r-lg" },
                { hasIcon: true, side: "left", size: ["sm", "md"], class: "pl-10" },
                { hasIcon: true, side: "left", size: "lg", class: "pl-12" },
                { hasIcon: true, side: "right", size: ["sm", "md"], class: "pr-10" },
                { hasIcon: true, side: "right", size: "lg", class: "pr-12" },
            ],
        },
    ),
    icon: cva(
        "UI-Input__addons--icon pointer-events-none absolute inset-y-0 z-3 flex items-center justify-center text-muted group-data-[disabled=true]/input:opacity-50",
        {
            variants: {
                size: { sm: "w-10 text-[0.9375rem]", md: "w-12 text-lg", lg: "w-14 text-2xl" },
                side: { left: "left-0", right: "right-0" },
            },
        },
    ),
})

export type InputSize = "sm" | "md" | "lg"
export type InputIntent = "basic" | "filled" | "unstyled"

/** Props for the size, style, addons and icons of a text-like control. */
export interface InputPartProps {
    size?: InputSize
    intent?: InputIntent
    /** Attached to the control's edge, such as a unit, a prefix or a button. */
    leftAddon?: ReactNode
    rightAddon?: ReactNode
    /**
     * Shown inside the addon if there is one, otherwise inside the control. Clicks pass through the icon by default.
     */
    leftIcon?: ReactNode
    rightIcon?: ReactNode
    addonClass?: string
    iconClass?: string
    inputContainerClass?: string
}

/** Props for `InputContainer` and for the `InputAddon` and `InputIcon` on each side. */
export interface InputRowParts {
    container: InputContainerProps
    leftAddon: InputAddonProps
    rightAddon: InputAddonProps
    leftIcon: InputIconProps
    rightIcon: InputIconProps
}

/** Splits a text-like field's props into those of the control and those of the row around it. */
export function splitInputAddonProps<Props extends InputPartProps>({
    addonClass,
    iconClass,
    inputContainerClass,
    ...props
}: Props): [Omit<Props, "addonClass" | "iconClass" | "inputContainerClass">, InputRowParts] {
    const { size, leftAddon, rightAddon, leftIcon, rightIcon } = props
    const addon = { size, leftIcon, rightIcon, className: addonClass }
    const icon = { size, className: iconClass }
    return [
        props,
        {
            container: { className: inputContainerClass },
            leftAddon: { ...addon, addon: leftAddon, side: "left" },
            rightAddon: { ...addon, addon: rightAddon, side: "right" },
            leftIcon: { ...icon, icon: leftIcon, side: "left" },
            rightIcon: { ...icon, icon: rightIcon, side: "right" },
        },
    ]
}

export interface InputContainerProps {
    /** Whether to dim the addons and icons. */
    disabled?: boolean
    className?: string
    children?: ReactNode
}

/**
 * Contains a control with its addons and icons. Sets the cursor for a disabled control, because the control itself has
 * `pointer-events: none`, which also disables its cursor.
 */
export function InputContainer({ disabled = false, className, children }: InputContainerProps) {
    return (
        <div
            data-disabled={disabled}
            className={cn(
                "UI-Input__inputContainer group/input relative isolate flex has-[>:disabled]:cursor-not-allowed",
                className,
            )}
        >
            {children}
        </div>
    )
}

export interface InputAddonProps {
    addon?: ReactNode
    leftIcon?: ReactNode
    rightIcon?: ReactNode
    size?: InputSize
    side: "left" | "right"
    props?: ComponentProps<"span">
    className?: string
}

export function InputAddon({ addon, leftIcon, rightIcon, size = "md", side, props, className }: InputAddonProps) {
    if (!addon) return null
    const hasIcon = Boolean(side === "left" ? leftIcon : rightIcon)
    return (
        <span {...props} className={cn(ADDON_STYLES.addon({ size, side, hasIcon }), className)}>
            {addon}
        </span>
    )
}

export interface InputIconProps {
    icon?: ReactNode
    size?: InputSize
    side: "left" | "right"
    props?: ComponentProps<"span">
    className?: string
}

export function InputIcon({ icon, size = "md", side, props, className }: InputIconProps) {
    if (!icon) return null
    return (
        <span {...props} className={cn(ADDON_STYLES.icon({ size, side }), className)}>
            {icon}
        </span>
    )
}

/** Hides a native control visually, but keeps it in the document and its form. */
export const HIDDEN_INPUT_CLASS =
    "absolute bottom-0 -m-px size-px appearance-none overflow-hidden whitespace-nowrap border-0 p-0 [clip:rect(0,0,0,0)]"

/**
 * Returns the props of a hidden native control, which represents a custom control in forms and native validation.
 * Browsers focus an invalid control, so the focus is passed on to the visible one.
 */
export function hiddenControlProps(visibleControlId: string) {
    return {
        className: HIDDEN_INPUT_CLASS,
        "aria-hidden": true,
        tabIndex: -1,
        onChange: () => {},
        onFocus: () => document.getElementById(visibleControlId)?.focus(),
    }
}
