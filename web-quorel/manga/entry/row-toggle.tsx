import { Checkbox } from "@/ui/fields/checkbox"

interface RowToggleProps {
    label: string
    value: boolean
    onValueChange: (value: boolean) => void
}

/** A pill-shaped checkbox that controls which rows a list shows. */
export function RowToggle({ label, value, onValueChange }: RowToggleProps) {
    return (
        <Checkbox
            label={label}
            value={value}
            onValueChange={(checked) => onValueChange(checked === true)}
            fieldClass="w-fit"
            containerClass="relative rounded-full border bg-subtle px-3.5 py-1.5 text-muted-highlight transition-colors hover:text-foreground has-data-[state=checked]:border-border-strong has-data-[state=checked]:bg-subtle-highlight has-data-[state=checked]:text-foreground"
            // The checkbox itself is invisible but can be focused. Its focus ring surrounds the pill.
            className="absolute inset-0 size-full rounded-full border-0 bg-transparent hover:bg-transparent data-[state=checked]:bg-transparent"
            checkIconClass="hidden"
        />
    )
}
