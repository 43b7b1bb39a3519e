import { useAtomValue } from "jotai"
import { Check, Info } from "lucide-react"
import type { ReactNode } from "react"
import { videoCoreContainerElementAtom, videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { Tooltip } from "@/ui/overlays/tooltip"

export interface PlayerMenuChoice<Value> {
    label: ReactNode
    value: Value
    /** Short text next to the label. */
    moreInfo?: string
    /** Help text, shown on hover. Always visible on devices without hover. */
    description?: string
}

export interface PlayerMenuSelectOptionsProps<Value> {
    options: readonly PlayerMenuChoice<Value>[]
    /** The selected value. If no option has this value, none is marked. */
    value: Value | null | undefined
    onValueChange: (value: Value) => void
    isFullscreen: boolean
    /** In full screen, tooltips render inside this element. */
    containerElement: HTMLElement | null
}

/** A list of options. Selecting one doesn't close the menu. */
export function PlayerMenuSelectOptions<Value extends string | number | boolean | null>({
    options,
    value,
    onValueChange,
    isFullscreen,
    containerElement,
}: PlayerMenuSelectOptionsProps<Value>) {
    return (
        <div data-vc-element="setting-select">
            {options.map((option) => (
                <button
                    key={`${typeof option.value} ${option.value}`}
                    type="button"
                    aria-pressed={option.value === value}
                    aria-description={option.description}
                    data-vc-element="setting-select-option"
                    className="flex min-h-10 w-full cursor-pointer items-center rounded-lg py-1.5 pr-2 text-left font-medium text-sm transition-colors focus-ring hover:bg-white/10 active:bg-white/14"
                    onClick={() => onValueChange(option.value)}
                >
                    <span
                        data-vc-element="setting-select-option-indicator"
                        className="grid w-8 shrink-0 place-items-center"
                    >
                        {option.value === value && <Check className="size-4" />}
                    </span>
                    <span
                        data-vc-element="setting-select-option-body"
                        className="flex min-w-0 flex-1 items-center gap-2"
                    >
                        <span>
                            <span data-vc-element="setting-select-option-label" className="wrap-anywhere line-clamp-2">
                                {option.label}
                            </span>
                            {option.description && (
                                <span aria-hidden="true" className="hidden text-white/65 text-xs no-hover:block">
                                    {option.description}
                                </span>
                            )}
                        </span>
                        <span data-vc-element="setting-select-option-separator" className="flex-1" />
                        {(option.moreInfo || option.description) && (
                            <span
                                data-vc-element="setting-select-option-description"
                                className="flex shrink-0 items-center gap-2 text-white/65 text-xs"
                            >
                                {option.moreInfo}
                                {option.description && (
                                    <Tooltip
                                        trigger={<Info className="size-4 no-hover:hidden" />}
                                        portalContainer={isFullscreen ? containerElement : null}
                                        className="z-100"
                                    >
                                        {option.description}
                                    </Tooltip>
                                )}
                            </span>
                        )}
                    </span>
                </button>
            ))}
        </div>
    )
}

export function VideoCoreMenuSelectOptions<Value extends string | number | boolean | null>(
    props: Omit<PlayerMenuSelectOptionsProps<Value>, "isFullscreen" | "containerElement">,
) {
    return (
        <PlayerMenuSelectOptions
            {...props}
            isFullscreen={useAtomValue(videoCoreFullscreenAtom)}
            containerElement={useAtomValue(videoCoreContainerElementAtom)}
        />
    )
}
