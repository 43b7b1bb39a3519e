/*
 * Wraps the form's radio cards so that each option shows a thumbnail above its label. The caller
 * supplies the drawing through getShapes, while name, label and help go on to the field unchanged.
 */
import type { ReactNode } from "react"
import { Field } from "@/ui/form/field"
import { type Shape, Thumbnail } from "./thumbnail"

interface PictureCardsProps {
    name: string
    label: string
    help?: ReactNode
    /**
     * The label is also passed as textValue, because the visible label becomes an element with a
     * picture and is no longer plain text.
     */
    options: { value: string; label: string }[]
    /**
     * May return undefined for a value without a picture; the card then shows an empty frame.
     */
    getShapes: (value: string) => Shape[] | undefined
}

/** A radio group whose options show a preview of their effect. */
export function PictureCards({ options, getShapes, ...field }: PictureCardsProps) {
    return (
        <Field.RadioCards
            {...field}
            radioGroupStackClass="grid grid-cols-[repeat(auto-fill,minmax(7rem,1fr))]"
            itemContainerClass="tov-selector-card px-2 py-3 md:w-full"
            itemClass="size-2.5"
            itemLabelClass="flex flex-col items-center gap-2 text-center font-medium text-muted-highlight text-xs transition-colors data-[state=checked]:text-foreground"
            options={options.map(({ value, label }) => ({
                value,
                textValue: label,
                label: (
                    <>
                        <Thumbnail of="option" shapes={getShapes(value) ?? []} />
                        {label}
                    </>
                ),
            }))}
        />
    )
}
