/*
 * Wraps react-day-picker's `DayPicker` with this kit's class names and with its own chevron and
 * caption dropdown. For each part, the base classes come from `CALENDAR_STYLES` and are combined
 * with the matching `…Class` prop. An entry in the caller's `classNames` then replaces the
 * combined result for its key instead of adding to it.
 */
import { cva } from "class-variance-authority"
import { ChevronDown, ChevronLeft } from "lucide-react"
import { DayPicker, type DayPickerProps, type DropdownProps } from "react-day-picker"
import { BUTTON_STYLES } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

// A day can have the classes of several parts, such as `today` and `selected`. They aren't merged with `cn`, so some
// classes need a `!` to override those of another part.
export const CALENDAR_STYLES = defineStyles({
    root: cva("UI-Calendar__root w-fit p-3"),
    months: cva("UI-Calendar__months relative flex flex-col gap-4 sm:flex-row sm:gap-6"),
    month: cva("UI-Calendar__month space-y-3"),
    monthCaption: cva("UI-Calendar__monthCaption flex h-8 items-center justify-center"),
    captionLabel: cva("UI-Calendar__captionLabel font-medium text-sm"),
    nav: cva("UI-Calendar__nav pointer-events-none absolute inset-x-0 top-0 flex items-center justify-between"),
    chevron: cva(
        "UI-Calendar__chevron pointer-events-auto z-1 size-8 p-0 text-muted aria-disabled:pointer-events-none aria-disabled:opacity-50",
    ),
    monthGrid: cva("UI-Calendar__monthGrid w-full border-collapse"),
    weekdays: cva("UI-Calendar__weekdays flex"),
    weekday: cva("UI-Calendar__weekday w-9 font-normal text-[0.8rem] text-muted"),
    week: cva("UI-Calendar__week mt-1 flex w-full"),
    day: cva(
        "UI-Calendar__day relative size-9 p-0 text-center text-sm tabular-nums focus-within:z-1 aria-selected:bg-subtle data-outside:aria-selected:bg-subtle/50 first:aria-selected:rounded-l-lg last:aria-selected:rounded-r-lg",
    ),
    dayButton: cva(
        "UI-Calendar__dayButton size-9 cursor-pointer rounded-lg transition-colors focus-ring not-disabled:hover:bg-white/10 disabled:cursor-default",
    ),
    range_end: cva("UI-Calendar__range_end"),
    selected: cva("UI-Calendar__selected rounded-lg bg-brand-500! font-semibold text-white"),
    today: cva("UI-Calendar__today rounded-lg bg-subtle"),
    outside: cva("UI-Calendar__outside text-muted! opacity-20 aria-selected:bg-transparent! aria-selected:opacity-30"),
    disabled: cva("UI-Calendar__disabled text-muted opacity-30"),
    range_middle: cva(
        "UI-Calendar__range_middle aria-selected:rounded-none aria-selected:bg-subtle! aria-selected:font-normal aria-selected:text-foreground",
    ),
    hidden: cva("UI-Calendar__hidden invisible"),
})

/**
 * The root has no `…Class` prop because `className` already styles it.
 */
type CalendarPart = Exclude<keyof typeof CALENDAR_STYLES, "root">
/**
 * `monthCaption` becomes the prop `monthCaptionClass`, and `range_end` becomes `range_endClass`. A
 * new key in `CALENDAR_STYLES` adds a prop here, but it has no effect until `partClassNames` maps
 * it.
 */
type PartClasses = { [Part in CalendarPart as `${Part}Class`]?: string }

export type CalendarProps = DayPickerProps & PartClasses
export type CalendarLocale = DayPickerProps["locale"]

/**
 * Receives the remaining props of `Calendar` and reads just those named after a part.
 */
function partClassNames(overrides: PartClasses): DayPickerProps["classNames"] {
    const part = (name: CalendarPart) => cn(CALENDAR_STYLES[name](), overrides[`${name}Class`])
    // Both navigation buttons share these classes. The `nav` bar lies over the caption row and
    // ignores the pointer, so that the dropdowns below it stay clickable. The buttons must
    // therefore turn pointer events back on, which the `chevron` style does.
    const chevron = cn(
        BUTTON_STYLES.root({ size: "sm", intent: "gray-basic" }),
        CALENDAR_STYLES.chevron(),
        overrides.chevronClass,
    )
    // The keys are the names that `DayPicker` expects, some of which differ from those in
    // `CALENDAR_STYLES`. `dropdowns` has no part of its own, so it can only be changed through
    // `classNames`.
    return {
        months: part("months"),
        month: part("month"),
        month_caption: part("monthCaption"),
        caption_label: part("captionLabel"),
        dropdowns: "flex items-center gap-1",
        nav: part("nav"),
        button_previous: chevron,
        button_next: chevron,
        month_grid: part("monthGrid"),
        weekdays: part("weekdays"),
        weekday: part("weekday"),
        week: part("week"),
        day: part("day"),
        day_button: part("dayButton"),
        range_end: part("range_end"),
        selected: part("selected"),
        today: part("today"),
        outside: part("outside"),
        disabled: part("disabled"),
        range_middle: part("range_middle"),
        hidden: part("hidden"),
    }
}

/**
 * Defined once outside `Calendar`, because component functions created during a render would be
 * new types each time, and React would remount the dropdowns and icons.
 */
const COMPONENTS: DayPickerProps["components"] = { Chevron: NavigationChevron, Dropdown: CaptionDropdown }

/** The `DayPicker` with the styles of this UI kit. */
export function Calendar({ className, classNames, components, ...props }: CalendarProps) {
    // The order of the props matters. `showOutsideDays` comes before the spread, so a caller can
    // turn it off, while `fixedWeeks` comes after it and can't be changed. It keeps the height
    // constant: February 2026 fills exactly four weeks that start on Sunday, but still gets six
    // rows.
    return (
        <DayPicker
            showOutsideDays
            {...props}
            fixedWeeks
            className={cn(CALENDAR_STYLES.root(), className)}
            classNames={{ ...partClassNames(props), ...classNames }}
            components={components ? { ...COMPONENTS, ...components } : COMPONENTS}
        />
    )
}

/**
 * Only `right` turns the icon; other orientations show it pointing left. `CaptionDropdown` draws
 * its own arrow and doesn't use this component.
 */
function NavigationChevron({ orientation }: { orientation?: "up" | "down" | "left" | "right" }) {
    return <ChevronLeft aria-hidden="true" className={cn("size-4", orientation === "right" && "rotate-180")} />
}

function CaptionDropdown({ options, className, ...select }: DropdownProps) {
    // `appearance-none` removes the native arrow, and the icon is laid over the select instead. It
    // ignores the pointer, so a click on it still opens the select. The icon takes up 14 pixels
    // plus an offset of 6 at the default font size, which fits in the 24 pixels of right padding.
    return (
        <span className="relative inline-flex items-center">
            <select
                {...select}
                className={cn(
                    "field-sizing-content cursor-pointer appearance-none rounded-md bg-transparent py-1 pr-6 pl-2 font-medium text-sm transition-colors focus-ring hover:bg-subtle",
                    className,
                )}
            >
                {options?.map(({ value, label, disabled }) => (
                    <option key={value} value={value} disabled={disabled}>
                        {label}
                    </option>
                ))}
            </select>
            <ChevronDown aria-hidden="true" className="pointer-events-none absolute right-1.5 size-3.5 text-muted" />
        </span>
    )
}
